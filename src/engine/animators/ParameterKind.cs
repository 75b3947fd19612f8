namespace Velmora.Engine;

/// <summary>What an animator's parameter holds.</summary>
public enum ParameterKind
{
    /// <summary>Set until a transition uses it.</summary>
    Trigger,
    /// <summary>True or false.</summary>
    Flag,
    /// <summary>A number.</summary>
    Number,
}
