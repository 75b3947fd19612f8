namespace Velmora.Engine;

/// <summary>Samples that lie in memory, so that they are heard at once.</summary>
public sealed class WholeSamples(short[] samples) : Samples
{
    /// <inheritdoc/>
    public override int length => samples.Length;

    /// <inheritdoc/>
    public override ReadOnlySpan<short> read(int from) => samples.AsSpan(from);
}
