/*
 * Copies an array of samples out piece by piece, keeping its place between reads.
 */
namespace Velmora.Engine;

/// <summary>Plays a sound that lies decoded in memory.</summary>
public sealed class DecodedSamples(float[] samples) : SampleStream
{
    private int _position;

    public override int read(Span<float> buffer)
    {
        // With 10 samples left, a buffer of 64 gets 10, then 0.
        var count = Math.Min(buffer.Length, samples.Length - _position);
        samples.AsSpan(_position, count).CopyTo(buffer);
        _position += count;
        return count;
    }

    public override void rewind() => _position = 0;
}
