namespace Velmora.Server.Content;

/// <summary>A file that the server hands out, as it was when it was found.</summary>
public abstract class ContentFile(FileInfo info)
{
    private readonly DateTime _changed = info.LastWriteTimeUtc;
    private readonly long _length = info.Length;

    public string path { get; } = info.FullName;

    public abstract int version { get; }

    public bool isCurrent(FileInfo now) => now.LastWriteTimeUtc == _changed && now.Length == _length;
}
