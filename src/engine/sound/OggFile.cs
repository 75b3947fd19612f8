using System.Buffers;
using System.Buffers.Binary;
using NVorbis;

namespace Velmora.Engine;

/// <summary>Reads Ogg Vorbis files.</summary>
public static class OggFile
{
    /// <summary>What a decoded sample of the greatest swing counts.</summary>
    public const float fullSwing = 32768;

    private const int firstPacket = 28;
    private const int longestPage = 65307;

    /// <summary>All samples of a file, left and right in turn.</summary>
    public static short[] decode(Stream stream)
    {
        short[]? samples = null;
        var filled = 0;
        decode(stream, (part, length) =>
        {
            part.CopyTo((samples ??= new short[length]).AsSpan(filled));
            filled += part.Length;
        });
        return samples ?? [];
    }

    /// <summary>Decodes a file part by part, each of which comes with the number of all samples.</summary>
    internal static void decode(Stream stream, Action<ReadOnlySpan<short>, int> take)
    {
        using var reader = new VorbisReader(stream, closeOnDispose: true);
        var length = (int)(reader.TotalSamples * reader.Channels);
        var (buffer, samples) = (new float[4096], new short[4096]);
        for (int left = length, count; left > 0 && (count = Math.Min(reader.ReadSamples(buffer), left)) > 0; left -= count)
        {
            for (var i = 0; i < count; i++)
                samples[i] = (short)Math.Clamp(MathF.Round(buffer[i] * fullSwing), short.MinValue, short.MaxValue);
            take(samples.AsSpan(0, count), length);
        }
    }

    /// <summary>
    /// The number of sample frames, read without setting up a decoder; throws
    /// <see cref="InvalidDataException"/> for what the game can't play.
    /// </summary>
    internal static long countFrames(Stream stream)
    {
        Span<byte> head = stackalloc byte[firstPacket + 16];
        stream.ReadAtLeast(head, head.Length, throwOnEndOfStream: false);
        if (!head.StartsWith("OggS"u8) || !head[(firstPacket + 1)..].StartsWith("vorbis"u8))
            throw new InvalidDataException("it is no Ogg Vorbis file");
        var channels = head[firstPacket + 11];
        var rate = BinaryPrimitives.ReadInt32LittleEndian(head[(firstPacket + 12)..]);
        if (channels != Mixer.channels || rate != Mixer.sampleRate)
            throw new InvalidDataException(
                $"it has {channels} channels at {rate} Hz where the game plays {Mixer.channels} at {Mixer.sampleRate}");

        stream.Position = Math.Max(0, stream.Length - longestPage);
        var room = ArrayPool<byte>.Shared.Rent(longestPage);
        try
        {
            var tail = room.AsSpan(0, (int)(stream.Length - stream.Position));
            stream.ReadExactly(tail);
            var lastPage = tail.LastIndexOf("OggS"u8);
            if (lastPage < 0 || lastPage + 14 > tail.Length)
                throw new InvalidDataException("its end is missing");
            return BinaryPrimitives.ReadInt64LittleEndian(tail[(lastPage + 6)..]);
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(room);
        }
    }
}
