using System.Numerics;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>Keeps the compiled shaders of materials and, for each material and picture, the one with the present numbers.</summary>
internal sealed class MaterialShaders : IDisposable
{
    private sealed class Ready
    {
        internal required SKShader shader;
        internal required SKShader picture;
        internal int version;
        internal long lastUsed;
    }

    private readonly Dictionary<string, SKRuntimeEffect?> _effects = [];
    private readonly Dictionary<(Material, PageSlot), Ready> _ready = [];
    private long _drawing;

    /// <summary>The shader that shows a picture through a material, or null where the material needs none.</summary>
    internal SKShader? find(Material material, PageSlot slot)
    {
        if (effectOf(material.shader) is not { } effect)
            return null;
        var picture = slot.page.shader;
        if (_ready.TryGetValue((material, slot), out var ready) && ready.version == material.version && ready.picture == picture)
        {
            ready.lastUsed = _drawing;
            return ready.shader;
        }
        ready?.shader.Dispose();
        using var uniforms = new SKRuntimeEffectUniforms(effect);
        foreach (var name in uniforms.Names)
            uniforms[name] = name switch
            {
                "area" => new[] { slot.origin.X, slot.origin.Y, slot.size.X, slot.size.Y },
                "shown" => slot.shown,
                ShaderSource.RECTS => flatten(material.getVectorArray(name), ShaderSource.MOST_RECTS),
                _ => material.getFloat(name),
            };
        using var children = new SKRuntimeEffectChildren(effect) { { "picture", picture } };
        var shader = effect.ToShader(uniforms, children);
        _ready[(material, slot)] = new Ready { shader = shader, picture = picture, version = material.version, lastUsed = _drawing };
        return shader;
    }

    /// <summary>Forgets what has not been drawn for some time.</summary>
    internal void beginDrawing()
    {
        if (++_drawing % 60 != 0 || _ready.Count == 0)
            return;
        foreach (var (key, ready) in _ready.Where(x => _drawing - x.Value.lastUsed > 60 || x.Key.Item2.page.isDisposed).ToArray())
        {
            ready.shader.Dispose();
            _ready.Remove(key);
        }
    }

    public void Dispose()
    {
        foreach (var ready in _ready.Values)
            ready.shader.Dispose();
        foreach (var effect in _effects.Values)
            effect?.Dispose();
        _ready.Clear();
        _effects.Clear();
    }

    private static float[] flatten(IReadOnlyList<Vector4> vectors, int room)
    {
        var numbers = new float[room * 4];
        for (var i = 0; i < Math.Min(vectors.Count, room); i++)
            vectors[i].CopyTo(numbers, i * 4);
        return numbers;
    }

    private SKRuntimeEffect? effectOf(string name)
    {
        if (_effects.TryGetValue(name, out var effect) || ShaderSource.find(name) is not { } source)
            return effect;
        effect = SKRuntimeEffect.CreateShader(source.fullCode, out var errors);
        if (effect == null)
            Log.error($"The shader {name} doesn't compile: {errors}");
        return _effects[name] = effect;
    }
}
