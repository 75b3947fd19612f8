using Velmora.Game.Match3.Model;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Account.Levels.Downloads;

/// <inheritdoc cref="ILevelsActualizer"/>
public sealed class LevelsActualizer : ILevelsActualizer
{
    /// <summary>Levels can change while one is on its way, but nobody waits for a server that changes them all the time.</summary>
    private const int MOST_FETCHES = 3;

    private readonly IAsyncLevelDownloader _levelDownloader;
    private readonly HashSet<LevelID> _levelsUpToDate = [];
    private readonly HashSet<int> _unknownLevels = [];
    private int _changes;

    public LevelsActualizer(IAsyncLevelDownloader levelDownloader, ICommandReceiver commandReceiver)
    {
        _levelDownloader = levelDownloader;
        commandReceiver.addListener(LevelsUpdatedCommand.name, _ => onLevelsUpdated());
    }

    public bool isUnknown(int level) => _unknownLevels.Contains(level);

    public async Task ensureLevelUpToDateAsync(LevelID levelId)
    {
        if (_levelsUpToDate.Contains(levelId))
            return;
        try
        {
            for (var fetches = 0; fetches < MOST_FETCHES; fetches++)
            {
                var changes = _changes;
                var current = await _levelDownloader.dowloadLevelAsync(levelId.id);
                _unknownLevels.Remove(levelId.id);
                if (changes != _changes)
                    continue;
                _levelsUpToDate.Add(current);
                return;
            }
        }
        catch (DownloadLevelException error) when (error.isLevelUnknown)
        {
            _unknownLevels.Add(levelId.id);
            Log.info($"The server has no level {levelId.id}.");
        }
        catch (Exception error)
        {
            Log.exception(error, nameof(LevelsActualizer));
        }
    }

    private void onLevelsUpdated()
    {
        _changes++;
        _levelsUpToDate.Clear();
        // They stay unknown until the server says otherwise: somebody may be waiting for one, and nobody else asks for it.
        foreach (var level in _unknownLevels.ToArray())
            ensureLevelUpToDateAsync(new LevelID(level, 0)).forget();
    }
}
