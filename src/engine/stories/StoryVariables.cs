using System.Globalization;

namespace Velmora.Engine;

/// <summary>Named values that the game sets and stories look at. One that was never set is an empty text, false or 0.</summary>
public sealed class StoryVariables
{
    private readonly Dictionary<string, string> _values = [];

    /// <summary>Sets a text.</summary>
    public void set(string name, string? value) => _values[name] = value ?? "";

    /// <summary>Sets a flag.</summary>
    public void set(string name, bool value) => set(name, value ? "true" : "false");

    /// <summary>Sets a number.</summary>
    public void set(string name, float value) => set(name, value.ToString(CultureInfo.InvariantCulture));

    /// <summary>Whether the name has ever been set.</summary>
    public bool has(string name) => _values.ContainsKey(name);

    /// <summary>A value as text.</summary>
    public string getText(string name) => _values.GetValueOrDefault(name, "");

    /// <summary>A value as flag.</summary>
    public bool getFlag(string name) => getText(name) == "true";

    /// <summary>A value as number.</summary>
    public float getNumber(string name) => float.TryParse(getText(name), CultureInfo.InvariantCulture, out var number) ? number : 0;
}
