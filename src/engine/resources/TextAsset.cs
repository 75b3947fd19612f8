namespace Velmora.Engine;

/// <summary>A text file among the assets.</summary>
public sealed class TextAsset(string name, string text)
{
    /// <summary>The last part of its path.</summary>
    public string name { get; } = name;

    /// <summary>What it says.</summary>
    public string text { get; } = text;
}
