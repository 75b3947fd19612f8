using System.Numerics;

namespace Velmora.Engine;

/// <summary>A small shader with named numbers for the few things that tint and blending can't do.</summary>
public sealed class Material
{
    private Dictionary<string, Vector4[]>? _vectorArrays;

    /// <summary>Makes a material that draws plainly.</summary>
    public Material() { }

    /// <summary>Makes a material of a shader by its name, such as "UI/Desaturate".</summary>
    public Material(string shader) => this.shader = shader;

    /// <summary>The name of its shader; names without one draw plainly.</summary>
    [Field] public string shader { get; private set; } = "";

    /// <summary>How it meets what is drawn already.</summary>
    [Field] public BlendMode blendMode { get; set; }

    /// <summary>Counts up whenever a number has changed.</summary>
    public int version { get; private set; }

    [Field] private Dictionary<string, float> numbers { get; set; } = [];

    /// <summary>Reads a number; one that was never set is as the shader begins, or 0.</summary>
    public float getFloat(string name) => numbers.TryGetValue(name, out var value) ? value : ShaderSource.find(shader)?.first(name) ?? 0;

    /// <summary>Sets a number for everything drawn with this material.</summary>
    public void setFloat(string name, float value)
    {
        if (numbers.TryGetValue(name, out var old) && old == value)
            return;
        numbers[name] = value;
        version++;
    }

    /// <summary>Sets a list of vectors. The shader fills a short one up with zeros, and ignores what it has no room for.</summary>
    public void setVectorArray(string name, IEnumerable<Vector4> vectors)
    {
        (_vectorArrays ??= [])[name] = [.. vectors];
        version++;
    }

    /// <summary>Reads a list of vectors; one that was never set is empty.</summary>
    public IReadOnlyList<Vector4> getVectorArray(string name) => _vectorArrays?.GetValueOrDefault(name) ?? [];

    /// <summary>A material of its own with the same numbers.</summary>
    public Material copy() =>
        new(shader)
        {
            numbers = new Dictionary<string, float>(numbers),
            blendMode = blendMode,
            _vectorArrays = _vectorArrays?.ToDictionary(),
        };
}
