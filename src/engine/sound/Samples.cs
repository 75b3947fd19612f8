namespace Velmora.Engine;

/// <summary>The decoded samples of a sound, left and right in turn.</summary>
public abstract class Samples
{
    /// <summary>How many there are, of both ears together.</summary>
    public abstract int length { get; }

    /// <summary>
    /// Those from one on, as many as are at hand; none while they are still on their way. Called by the sound card's own thread.
    /// </summary>
    public abstract ReadOnlySpan<short> read(int from);

    /// <summary>Another one to read the same samples from, for a sound that plays by itself.</summary>
    internal virtual Samples forVoice() => this;
}
