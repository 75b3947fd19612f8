using Velmora.Game.Account.Progress;
using Velmora.Game.App.Contexts;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Updates;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework;

namespace Velmora.Game.Account.Levels;

/// <inheritdoc cref="IFeatureStatusProvider"/>
public sealed class FeatureStatusProvider : IFeatureStatusProvider
{
    private static readonly GameFeatures[] _features =
        [.. Enum.GetValues<GameFeatures>().Union(LiveEvents.profiles.Select(static one => one.feature))];

    private readonly IConfigProvider _configProvider;
    private readonly Dictionary<GameFeatures, List<Action<bool>>> _listeners =
        _features.ToDictionary(static x => x, static _ => new List<Action<bool>>());
    private readonly Dictionary<GameFeatures, bool> _statuses = [];
    private ILevelProgression? _levelProgression;
    private Action? _onInitialized;

    public FeatureStatusProvider(IServiceLocator serviceLocator)
    {
        _configProvider = serviceLocator.getService<IConfigProvider>();
        var monitor = serviceLocator.getService<IConfigMonitor>();
        monitor.onConfigsUpdated += notify;
        serviceLocator.waitService<ILevelProgression>(progression =>
        {
            _levelProgression = progression;
            progression.currentLevelChanged += notify;
            monitor.ensureConfigsUpdated(refresh);
            _onInitialized?.Invoke();
            _onInitialized = null;
        });
        serviceLocator.waitService<IProgressReseter>(progress => progress.onProgressReset += refresh);
    }

    public bool isFeatureUnlocked(GameFeatures feature) =>
        EnviromentSwitcher.magicUser
        || _configProvider.getConfig<FeatureUnlockConfig>().isOpen(feature, _levelProgression?.getLevelNumber());

    public void addListener(GameFeatures feature, Action<bool> onStatusChanged) => _listeners[feature].Add(onStatusChanged);

    public void removeListener(GameFeatures feature, Action<bool> onStatusChanged) => _listeners[feature].Remove(onStatusChanged);

    public bool isReady() => _levelProgression != null;

    public void waitUntilInitialized(Action callback)
    {
        if (isReady())
            callback();
        else
            _onInitialized += callback;
    }

    private void notify()
    {
        foreach (var (feature, before) in _statuses)
        {
            var now = isFeatureUnlocked(feature);
            if (now == before)
                continue;
            foreach (var listener in _listeners[feature].ToArray())
                listener(now);
        }
        refresh();
    }

    private void refresh()
    {
        foreach (var feature in _features)
            _statuses[feature] = isFeatureUnlocked(feature);
    }
}
