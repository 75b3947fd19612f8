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

/// <summary>Something that code tells an animator.</summary>
public sealed record AnimatorParameter(string name, ParameterKind kind, float start);

/// <summary>The states of an animator and the ways between them.</summary>
public sealed class AnimatorController
{
    internal AnimatorController(string name, AnimatorParameter[] parameters, AnimatorLayer[] layers)
    {
        this.name = name;
        this.parameters = parameters;
        this.layers = layers;
    }

    /// <summary>The last part of its path.</summary>
    public string name { get; }

    /// <summary>What it can be told.</summary>
    public IReadOnlyList<AnimatorParameter> parameters { get; }

    internal AnimatorLayer[] layers { get; }

    /// <summary>The place of a parameter in the list, or -1.</summary>
    internal int indexOf(string parameter)
    {
        for (var i = 0; i < parameters.Count; i++)
            if (parameters[i].name == parameter)
                return i;
        return -1;
    }
}

/// <summary>States of which one is always current. Layers run side by side; where two move the same thing, the later one wins.</summary>
internal sealed record AnimatorLayer(string name, AnimatorState[] states, int start, AnimatorTransition[] fromAny);

/// <summary>A state and the clip that it plays.</summary>
internal sealed class AnimatorState(string name, AnimationClip? clip, float speed)
{
    internal string name { get; } = name;
    internal AnimationClip? clip { get; } = clip;
    internal float speed { get; } = speed;
    internal AnimatorTransition[] transitions { get; set; } = [];
    internal string[] clipNames { get; } = clip == null ? [] : [clip.name];
    internal float length => clip?.length ?? 0;
}

/// <summary>A way to another state, open when all conditions hold and enough of the clip has been seen.</summary>
internal sealed record AnimatorTransition(int to, AnimatorCondition[] conditions, float after, float fade);

/// <summary>A question to one parameter.</summary>
internal readonly record struct AnimatorCondition(int parameter, ParameterKind kind, char comparison, float value)
{
    internal bool holds(float[] values)
    {
        var now = values[parameter];
        return comparison switch
        {
            '=' => now == value,
            '!' => now != value,
            '<' => now < value,
            '>' => now > value,
            _ => false,
        };
    }
}
