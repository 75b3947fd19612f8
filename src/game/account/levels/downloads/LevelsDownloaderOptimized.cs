using Velmora.Game.Match3.Model;

namespace Velmora.Game.Account.Levels.Downloads;

/// <summary>Brings the level that the player is at, and no other.</summary>
public sealed class LevelsDownloaderOptimized(IAsyncLevelDownloader levelDownloader, ILevelProgression levelProgression)
    : ILevelsDownloader
{
    public event Action onDownloadStarted = delegate { };

    public event Action onDownloadComplete = delegate { };

    public event Action<float> onProgressChanged
    {
        add { }
        remove { }
    }

    public event Action<LevelID> onLevelDownloaded = delegate { };

    public event Action<string, LevelID> onLevelDataReceived
    {
        add { }
        remove { }
    }

    public double loadPercent => 0;

    public bool isLoading { get; private set; }

    public void startDownload() => download().forget();

    public void resetTimestamp()
    {
    }

    private async Task download()
    {
        onDownloadStarted();
        isLoading = true;
        try
        {
            onLevelDownloaded(await levelDownloader.dowloadLevelAsync(levelProgression.getCurrentLevelId().id));
        }
        catch (DownloadLevelException error) when (error.isLevelUnknown)
        {
            Log.info($"[{nameof(LevelsDownloaderOptimized)}] the player is past the last level");
        }
        catch (Exception error)
        {
            Log.error($"[{nameof(LevelsDownloaderOptimized)}] level download error {error.Message}");
        }
        isLoading = false;
        onDownloadComplete();
    }
}
