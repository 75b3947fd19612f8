namespace Velmora.Engine;

/// <summary>A sound of the assets.</summary>
public sealed class SoundClip
{
    private readonly Func<Stream?> _open;
    private Task<short[]?>? _decoded;

    private SoundClip(string path, Func<Stream?> open, long frames)
    {
        this.path = path;
        this.frames = frames;
        _open = open;
    }

    /// <summary>The resource path, without extension.</summary>
    public string path { get; }

    /// <summary>The last part of the path.</summary>
    public string name => path[(path.LastIndexOf('/') + 1)..];

    /// <summary>How long it lasts, in seconds; 0 for a file that can't be played.</summary>
    public float length => frames / (float)Mixer.sampleRate;

    /// <summary>Whether the music steps back while it plays, as for everything in a folder named "jingles".</summary>
    public bool isJingle => path.Contains("/jingles/", StringComparison.Ordinal);

    /// <summary>How long it lasts, in samples for each ear.</summary>
    public long frames { get; }

    /// <summary>The sound in a file, or null where there is none. One that can't be played is told in the log and stays silent.</summary>
    public static SoundClip? load(string path, Func<Stream?> open)
    {
        try
        {
            using var stream = open();
            return stream == null ? null : new SoundClip(path, open, OggFile.countFrames(stream));
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            Log.error($"The sound {path} can't be played: {e.Message}");
            return new SoundClip(path, open, 0);
        }
    }

    /// <summary>Its samples, decoded on a worker when they are first asked for; null for a file that turns out to be broken.</summary>
    internal Task<short[]?> decode() => _decoded ??= World.current.loop.onWorker(() =>
    {
        try
        {
            return OggFile.decode(_open() ?? throw new FileNotFoundException("the file is gone"));
        }
        catch (Exception e)
        {
            Log.error($"The sound {path} can't be played: {e.Message}");
            return null;
        }
    });
}
