using Newtonsoft.Json;
using Velmora.Game.Core.Json;
using Velmora.Game.Net.Screens;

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

    /// <summary>Where it was met last; null from an older version.</summary>
    public string? address;

    /// <summary>The stamp of the last copy that both have agreed on; 0 for a new beginning.</summary>
    public int timestamp;

    /// <summary>The names under which this progress was sent, the newest last. By them it finds what was taken and never answered.</summary>
    public List<string> uploads = [];

    /// <summary>Whether it may answer where the game connects to now.</summary>
    [JsonIgnore] public bool isHere => address == null || address == EnvironmentLinks.SOCKET_API;

    /// <summary>A name for the next upload.</summary>
    public string nameUpload()
    {
        uploads.Add(Guid.NewGuid().ToString("N")[..LENGTH_OF_NAME]);
        uploads.RemoveRange(0, Math.Max(0, uploads.Count - MOST_UPLOADS));
        return uploads[^1];
    }
}
