namespace Velmora.Engine;

/// <summary>Particles that come all at once.</summary>
public sealed class ParticleBurst
{
    /// <summary>Seconds after the start of the effect.</summary>
    [Field] public float time { get; set; }

    /// <summary>How many.</summary>
    [Field] public Between count { get; set; } = new(10);
}
