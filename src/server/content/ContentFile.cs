namespace Velmora.Server.Content;

/// <summary>A file that the server hands out, as it was when it was found.</summary>
/// <param name="isStandIn">Whether the text is that from before the file became faulty; then it is worth another look each time.</param>
public abstract class ContentFile(FileInfo info, bool isStandIn)
{
    private readonly DateTime _changed = info.LastWriteTimeUtc;
    private readonly long _length = info.Length;

    public string path { get; } = info.FullName;

    public abstract int version { get; }

    public bool isCurrent(FileInfo now) => !isStandIn && now.LastWriteTimeUtc == _changed && now.Length == _length;
}
