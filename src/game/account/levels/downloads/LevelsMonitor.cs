using Velmora.Game.Match3.Model;

namespace Velmora.Game.Account.Levels.Downloads;

/// <inheritdoc cref="ILevelsMonitor"/>
public sealed class LevelsMonitor : ILevelsMonitor
{
    private readonly ILevelsDownloader _levelsDownloader;
    private readonly List<Action?> _listeners = [];
    private readonly Dictionary<int, List<Action?>> _levelListeners = [];
    private readonly HashSet<int> _loadedLevels = [];
    private bool _levelsUpdated;

    public LevelsMonitor(ILevelsDownloader levelsDownloader)
    {
        _levelsDownloader = levelsDownloader;
        _levelsDownloader.onDownloadComplete += onDownloadComplete;
        _levelsDownloader.onLevelDownloaded += onLevelDownloaded;
    }

    public void ensureLevelsUpdated(Action? onUpdate)
    {
        if (_levelsUpdated)
            onUpdate?.Invoke();
        else
            _listeners.Add(onUpdate);
    }

    public void ensureLevelUpdated(LevelID levelId, Action? onUpdate)
    {
        if (_levelsUpdated || _loadedLevels.Contains(levelId.id))
        {
            onUpdate?.Invoke();
            return;
        }
        if (!_levelListeners.TryGetValue(levelId.id, out var listeners))
            _levelListeners[levelId.id] = listeners = [];
        listeners.Add(onUpdate);
    }

    private void onDownloadComplete()
    {
        _levelsUpdated = true;
        _levelsDownloader.onDownloadComplete -= onDownloadComplete;
        List<Action?> waiting = [.. _listeners, .. _levelListeners.Values.SelectMany(listeners => listeners)];
        _listeners.Clear();
        _levelListeners.Clear();
        waiting.ForEach(listener => listener?.Invoke());
    }

    private void onLevelDownloaded(LevelID levelId)
    {
        _loadedLevels.Add(levelId.id);
        if (_levelListeners.Remove(levelId.id, out var listeners))
            listeners.ForEach(listener => listener?.Invoke());
    }
}
