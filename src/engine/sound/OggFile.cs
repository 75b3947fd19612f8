using System.Buffers.Binary;

namespace Velmora.Engine;

/// <summary>Reads from an Ogg Vorbis file how long it is, without setting up a decoder.</summary>
internal static class OggFile
{
    private const int firstPacket = 28;
    private const int longestPage = 65307;

    /// <summary>The number of sample frames; throws <see cref="InvalidDataException"/> for what the game can't play.</summary>
    internal static long countFrames(Stream stream)
    {
        Span<byte> head = stackalloc byte[firstPacket + 16];
        stream.ReadAtLeast(head, head.Length, throwOnEndOfStream: false);
        if (!head.StartsWith("OggS"u8) || !head[(firstPacket + 1)..].StartsWith("vorbis"u8))
            throw new InvalidDataException("it is no Ogg Vorbis file");
        var channels = head[firstPacket + 11];
        var rate = BinaryPrimitives.ReadInt32LittleEndian(head[(firstPacket + 12)..]);
        if (channels != Mixer.channels || rate != Mixer.sampleRate)
            throw new InvalidDataException($"it has {channels} channels at {rate} Hz where the game plays {Mixer.channels} at {Mixer.sampleRate}");

        stream.Position = Math.Max(0, stream.Length - longestPage);
        var tail = new byte[stream.Length - stream.Position];
        stream.ReadExactly(tail);
        var lastPage = tail.AsSpan().LastIndexOf("OggS"u8);
        if (lastPage < 0 || lastPage + 14 > tail.Length)
            throw new InvalidDataException("its end is missing");
        return BinaryPrimitives.ReadInt64LittleEndian(tail.AsSpan(lastPage + 6));
    }
}
