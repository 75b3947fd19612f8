using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>
/// The samples of music, in a file that is gone with the game. A minute of them takes 10 MB, and to decode them again
/// and again while they play would make half a megabyte of garbage a second.
/// </summary>
public sealed class StoredSamples : Samples, IThreadPoolWorkItem
{
    /// <summary>Three quarters of a second.</summary>
    private const int blockLength = 1 << 16;

    private readonly FileStream _file;
    private readonly Block[] _blocks = [new(), new()];
    private Block _heard;
    private volatile int _wanted;
    private int _isReading;

    private StoredSamples(FileStream file, int length)
    {
        _file = file;
        this.length = length;
        _heard = _blocks[0];
    }

    /// <inheritdoc/>
    public override int length { get; }

    /// <summary>Decodes an Ogg Vorbis file into another one.</summary>
    public static StoredSamples decode(Stream source, string path)
    {
        var file = decodeInto(path, source);
        return new StoredSamples(file, (int)(file.Length / sizeof(short)));
    }

    /// <summary>Decodes an Ogg Vorbis file into another one, for whoever reads the samples there by themselves.</summary>
    internal static FileStream decodeInto(string path, Stream source)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        // Nobody else may write to it: on Windows, a second player of the same sound would empty it under the first.
        var file = new FileStream(path, FileMode.Create, FileAccess.ReadWrite, FileShare.Read | FileShare.Delete, 0,
            FileOptions.DeleteOnClose);
        try
        {
            // Only Windows deletes it also when the game is killed. Elsewhere it needs no name any more.
            if (!OperatingSystem.IsWindows())
                File.Delete(path);
            OggFile.decode(source, (samples, _) => file.Write(MemoryMarshal.AsBytes(samples)));
            return file;
        }
        catch
        {
            file.Dispose();
            throw;
        }
    }

    internal override Samples forVoice() => new StoredSamples(_file, length);

    /// <inheritdoc/>
    public override ReadOnlySpan<short> read(int from)
    {
        var number = from / blockLength;
        if (_heard.number != number)
        {
            var other = _blocks[0] == _heard ? _blocks[1] : _blocks[0];
            if (other.number != number)
            {
                order(number);
                return default;
            }
            _heard = other;
        }
        var following = (number + 1) * blockLength < length ? number + 1 : 0;
        if (_blocks[0].number != following && _blocks[1].number != following)
            order(following);
        return _heard.samples.AsSpan(from % blockLength, Math.Min(blockLength, length - number * blockLength) - from % blockLength);
    }

    /// <summary>Reads what was ordered, on a worker: a disk may take its time.</summary>
    public void Execute()
    {
        var number = _wanted;
        var block = _blocks[0] == _heard ? _blocks[1] : _blocks[0];
        block.number = -1;
        block.samples ??= new short[blockLength];
        try
        {
            var bytes = MemoryMarshal.AsBytes(block.samples.AsSpan());
            var from = (long)number * bytes.Length;
            for (int filled = 0, count; filled < bytes.Length; filled += count)
                if ((count = RandomAccess.Read(_file.SafeFileHandle, bytes[filled..], from + filled)) == 0)
                    break;
        }
        catch (IOException)
        {
            // Better a moment of silence than none of the music.
            Array.Clear(block.samples);
        }
        block.number = number;
        Volatile.Write(ref _isReading, 0);
    }

    private void order(int number)
    {
        if (Interlocked.Exchange(ref _isReading, 1) != 0)
            return;
        _wanted = number;
        ThreadPool.UnsafeQueueUserWorkItem(this, false);
    }

    private sealed class Block
    {
        /// <summary>Which part of the file it holds; -1 for none.</summary>
        internal volatile int number = -1;

        internal short[]? samples;
    }
}
