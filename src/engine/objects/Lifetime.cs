using System.Diagnostics.CodeAnalysis;

namespace Velmora.Engine;

/// <summary>Something that can be destroyed while others still hold a reference to it.</summary>
public interface IPerishable
{
    /// <summary>Whether it has been destroyed.</summary>
    bool isDestroyed { get; }
}

/// <summary>The one question to ask of a reference: is it still there?</summary>
public static class Lifetime
{
    /// <summary>True for what is neither missing nor destroyed. For interfaces of components too.</summary>
    public static bool exists([NotNullWhen(true)] object? thing) =>
        thing is IPerishable perishable ? !perishable.isDestroyed : thing != null;
}
