namespace Velmora.Game.Account.Progress;

/// <summary>
/// One file in the player's data folder. Whichever thread writes last, the newest content stays. Without a data folder
/// nothing is kept.
/// </summary>
public sealed class SaveFile
{
    private readonly Lock _lock = new();
    private readonly string? _path;
    private long _newest;
    private long _written;

    public SaveFile(string filename)
    {
        var folder = World.current.options.dataFolder;
        _path = folder == null ? null : folder + "/" + filename;
        if (folder != null && Directory.Exists(folder))
            foreach (var unfinished in Directory.EnumerateFiles(folder, filename + ".*.new"))
                File.Delete(unfinished);
    }

    public bool exists => _path != null && File.Exists(_path);

    /// <summary>Takes a number for content that is about to be written; a higher one is newer.</summary>
    public long announce() => Interlocked.Increment(ref _newest);

    public void write(long number, byte[] content)
    {
        lock (_lock)
        {
            if (_path == null || number < _written)
                return;
            AtomicFile.write(_path, content, ownerOnly: true);
            _written = number;
        }
    }

    public byte[] read() => AtomicFile.read(_path!);

    /// <summary>Keeps a file that can't be read under a name of its own, out of the way of the next write.</summary>
    public void setAside()
    {
        if (exists)
            File.Move(_path!, $"{_path}.{World.current.clock.utcNow:yyyyMMddHHmmss}.unreadable", true);
    }
}
