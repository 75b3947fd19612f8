namespace Velmora.Engine;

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
