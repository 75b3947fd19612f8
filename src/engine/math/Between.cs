namespace Velmora.Engine;

/// <summary>Two numbers between which chance picks one.</summary>
public readonly record struct Between(float min, float max)
{
    /// <summary>Always the same number.</summary>
    public Between(float value) : this(value, value) { }

    /// <summary>One number of the range.</summary>
    public float pick(Chance chance) => min == max ? min : chance.range(min, max);
}
