/*
 * Decodes Ogg Vorbis on demand through one reader, whose position read and readAll move on and
 * rewind sets back; disposing it closes the source stream too.
 */
using NVorbis;

namespace Velmora.Engine;

/// <summary>Decodes a long sound while it plays.</summary>
public sealed class StreamedSamples(Stream stream) : SampleStream
{
    private readonly VorbisReader _reader = new(stream, closeOnDispose: true);

    public override int read(Span<float> buffer) => _reader.ReadSamples(buffer);

    public override void rewind() => _reader.SeekTo(0);

    /// <summary>Decodes everything that is left.</summary>
    public float[] readAll()
    {
        var samples = new float[_reader.TotalSamples * _reader.Channels];
        // One read may bring fewer samples than asked for, so each continues behind the last until
        // the array is full or 0 tells the end.
        for (int filled = 0, count; filled < samples.Length && (count = read(samples.AsSpan(filled))) > 0; filled += count) { }
        return samples;
    }

    public override void Dispose() => _reader.Dispose();
}
