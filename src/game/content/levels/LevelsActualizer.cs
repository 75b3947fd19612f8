using Velmora.Game.Net.Transport;

namespace Velmora.Game.Content.Levels;

/// <inheritdoc cref="ILevelsActualizer"/>
public sealed class LevelsActualizer : ILevelsActualizer
{
    private readonly IAsyncLevelDownloader _levelDownloader;
    private readonly HashSet<LevelID> _levelsUpToDate = [];

    public LevelsActualizer(IAsyncLevelDownloader levelDownloader, ICommandReceiver commandReceiver)
    {
        _levelDownloader = levelDownloader;
        commandReceiver.addListener(LevelsUpdatedCommand.name, _ => _levelsUpToDate.Clear());
    }

    public async Task ensureLevelUpToDateAsync(LevelID levelId)
    {
        if (_levelsUpToDate.Contains(levelId))
            return;
        try
        {
            _levelsUpToDate.Add(await _levelDownloader.dowloadLevelAsync(levelId.id));
        }
        catch (DownloadLevelException error) when (error.isLevelUnknown)
        {
            Log.info($"The server has no level {levelId.id}.");
        }
        catch (Exception error)
        {
            Log.exception(error, nameof(LevelsActualizer));
        }
    }
}
