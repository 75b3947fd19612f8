using System.Diagnostics.CodeAnalysis;

namespace Velmora.Game.Core.Files;

/// <summary>Values by name that outlive the game.</summary>
public interface IApplicationPersistence<T>
{
    /// <summary>Gives the stored value, or the type's default.</summary>
    void getValue(string key, [MaybeNull] out T value);

    void setValue(string key, T value);

    void remove(string key);

    bool hasValue(string key);
}
