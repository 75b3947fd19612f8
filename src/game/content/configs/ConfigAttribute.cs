namespace Velmora.Game.Content.Configs;

/// <summary>The name of the configuration that a record holds.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ConfigAttribute(string name) : Attribute
{
    public string name { get; } = name;

    /// <summary>Whether the game asks for the record. Some are only read as a part of others.</summary>
    public bool isAskedFor { get; init; } = true;

    /// <summary>Reads entries of several classes, if there are such.</summary>
    public Type? converter { get; init; }
}
