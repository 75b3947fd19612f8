namespace Velmora.Engine;

/// <summary>A small shader with named numbers for the few things that tint and blending can't do.</summary>
public sealed class Material
{
    private readonly Dictionary<string, float> _numbers;

    /// <summary>Makes a material of a shader by its name, such as "UI/Desaturate".</summary>
    public Material(string shader) : this(shader, [])
    {
        foreach (var (name, value) in ShaderSource.find(shader)?.numbers ?? [])
            _numbers[name] = value;
    }

    private Material(string shader, Dictionary<string, float> numbers)
    {
        this.shader = shader;
        _numbers = numbers;
    }

    /// <summary>The name of its shader.</summary>
    public string shader { get; }

    /// <summary>How it meets what is drawn already.</summary>
    public BlendMode blendMode { get; set; }

    /// <summary>Counts up whenever a number has changed.</summary>
    public int version { get; private set; }

    /// <summary>Reads a number, 0 when it was never set.</summary>
    public float getFloat(string name) => _numbers.GetValueOrDefault(name);

    /// <summary>Sets a number for everything drawn with this material.</summary>
    public void setFloat(string name, float value)
    {
        if (_numbers.TryGetValue(name, out var old) && old == value)
            return;
        _numbers[name] = value;
        version++;
    }

    /// <summary>A material of its own with the same numbers.</summary>
    public Material copy() => new(shader, new Dictionary<string, float>(_numbers)) { blendMode = blendMode };
}
