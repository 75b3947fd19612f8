using Velmora.Game.Core.Json;

namespace Velmora.Game.Account.Progress;

/// <summary>
/// From which of a server's copies a progress goes on. It lies in the same file as the progress, so that no kill can part the two.
/// </summary>
[KeepsUnknown]
public sealed class ProgressOrigin
{
    private const int MOST_UPLOADS = 20;
    private const int LENGTH_OF_NAME = 12;

    /// <summary>Stamps of different servers can't be compared. Empty until one was met.</summary>
    public string serverId = "";

    /// <summary>The stamp of the last copy that both have agreed on; 0 for a new beginning.</summary>
    public int timestamp;

    /// <summary>The names under which this progress was sent, the newest last. By them it finds what was taken and never answered.</summary>
    public List<string> uploads = [];

    /// <summary>A name for the next upload.</summary>
    public string nameUpload()
    {
        uploads.Add(Guid.NewGuid().ToString("N")[..LENGTH_OF_NAME]);
        uploads.RemoveRange(0, Math.Max(0, uploads.Count - MOST_UPLOADS));
        return uploads[^1];
    }
}
