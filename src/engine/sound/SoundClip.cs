namespace Velmora.Engine;

/// <summary>A sound of the assets.</summary>
public sealed class SoundClip
{
    /// <summary>Seconds of a sound that is heard at once; longer ones are music, which may begin a moment later.</summary>
    private const float longestAtHand = 10;

    /// <summary>Bytes that sounds leave free on the disk: the player's progress is saved there, too.</summary>
    private const long roomForOthers = 256L << 20;

    private readonly Func<Stream?> _open;
    private Task<Samples?>? _decoded;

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
    internal Task<Samples?> decode() => _decoded ??= decode(World.current);

    private Task<Samples?> decode(World world)
    {
        var folder = world.options.isLive ? world.options.cacheFolder : null;
        return world.loop.onWorker<Samples?>(() =>
        {
            try
            {
                return (folder == null ? null : store(folder)) ?? new WholeSamples(OggFile.decode(open()));
            }
            catch (Exception e)
            {
                Log.error($"The sound {path} can't be played: {e.Message}");
                return null;
            }
        });
    }

    private Samples? store(string folder)
    {
        var file = Path.Combine(folder, "sounds", path.Replace('/', '+'));
        try
        {
            Directory.CreateDirectory(folder);
            if (new DriveInfo(Path.GetFullPath(folder)).AvailableFreeSpace < roomForOthers)
                return null;
            return length > longestAtHand ? StoredSamples.decode(open(), file) : MappedSamples.decode(open(), file);
        }
        // Windows knows no drive for a folder in the network.
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            Log.warning($"{path} is kept in memory: {e.Message}");
            return null;
        }
    }

    private Stream open() => _open() ?? throw new FileNotFoundException("the file is gone");
}
