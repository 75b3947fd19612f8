using System.IO.MemoryMappedFiles;

namespace Velmora.Engine;

/// <summary>
/// The samples of a short sound, in a file that is gone with the game and is read like memory, so that they are heard at once. Of
/// some hundred sounds few are heard in a while, and the system only keeps what is.
/// </summary>
public sealed unsafe class MappedSamples : Samples
{
    // Whoever lets go of the view takes the samples away, so it lives as long as this.
    private readonly MemoryMappedViewAccessor _view;
    private readonly FileStream? _file;
    private readonly short* _samples;

    private MappedSamples(FileStream file)
    {
        length = (int)(file.Length / sizeof(short));
        using var mapping = MemoryMappedFile.CreateFromFile(file, null, 0, MemoryMappedFileAccess.Read, HandleInheritability.None, true);
        _view = mapping.CreateViewAccessor(0, 0, MemoryMappedFileAccess.Read);
        _samples = (short*)_view.SafeMemoryMappedViewHandle.DangerousGetHandle();
        // Windows deletes it when it is closed.
        if (OperatingSystem.IsWindows())
            _file = file;
        else
            file.Dispose();
    }

    /// <inheritdoc/>
    public override int length { get; }

    /// <summary>Decodes an Ogg Vorbis file into another one.</summary>
    public static MappedSamples decode(Stream source, string path)
    {
        var file = StoredSamples.decodeInto(path, source);
        try
        {
            return new MappedSamples(file);
        }
        catch
        {
            file.Dispose();
            throw;
        }
    }

    /// <inheritdoc/>
    public override ReadOnlySpan<short> read(int from) => new(_samples + from, length - from);
}
