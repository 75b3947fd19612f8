using Velmora.Game.Match3.Model;

namespace Velmora.Game.Account.Levels.Downloads;

/// <summary>Brings levels from the server to this device.</summary>
public interface ILevelsDownloader
{
    /// <summary>How much of the running download is done, from 0 to 1.</summary>
    double loadPercent { get; }

    event Action onDownloadStarted;

    /// <summary>Raised when a download has ended, successfully or not.</summary>
    event Action onDownloadComplete;

    event Action<float> onProgressChanged;

    /// <summary>Raised for each level that has been stored.</summary>
    event Action<LevelID> onLevelDownloaded;

    /// <summary>Raised with the description of a level as the server sent it.</summary>
    event Action<string, LevelID> onLevelDataReceived;

    bool isLoading { get; }

    void startDownload();

    /// <summary>Makes the next download start from the beginning.</summary>
    void resetTimestamp();
}
