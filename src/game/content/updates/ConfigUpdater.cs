using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Json;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Content.Updates;

/// <summary>The game's provider: loads on every connection and whenever the server says that something has changed.</summary>
public sealed class ConfigUpdater : CacheConfigProvider, IConfigUpdater
{
    private readonly IConfigLoader _configLoader;
    private readonly IConfigCache _configCache;
    private readonly ICommandReceiver _commandReceiver;
    private readonly ISocketConnectionProvider _socketConnectionProvider;
    private readonly Action configsUpdated;
    private readonly List<Action> _listeners = [];
    private bool _isLoading;

    public ConfigUpdater(
        IConfigLoader configLoader,
        IConfigCache configCache,
        IConfigProvider embeddedConfigProvider,
        ICommandReceiver commandReceiver,
        ISocketConnectionProvider socketConnectionProvider,
        Action configsUpdated) : base(configCache, embeddedConfigProvider)
    {
        _configLoader = configLoader;
        _configCache = configCache;
        _commandReceiver = commandReceiver;
        _socketConnectionProvider = socketConnectionProvider;
        this.configsUpdated = configsUpdated;
        _socketConnectionProvider.onConnected += onConnected;
        _commandReceiver.addListener(ConfigsUpdatedCommand.name, onPush);
    }

    public void onConfigsUpdated(LoadedConfigs loaded)
    {
        Log.info("[ConfigUpdater] configs updated");
        store(loaded);
        configsUpdated();
    }

    public void updateConfigs(Action onConfigsUpdated)
    {
        _listeners.Add(onConfigsUpdated);
        _configLoader.loadConfigs(getConfigList(), this, onExplicitUpdate);
    }

    protected override void Dispose(bool disposing)
    {
        _socketConnectionProvider.onConnected -= onConnected;
        _commandReceiver.removeListener(ConfigsUpdatedCommand.name, onPush);
        base.Dispose(disposing);
    }

    private void onPush(string text) => load();

    // A request that a drop has cut off goes out again by itself. One more at each connection would pile up on a bad line.
    private void onConnected()
    {
        if (!_isLoading)
            load();
    }

    private void load()
    {
        _isLoading = true;
        _configLoader.loadConfigs(getConfigList(), this, loaded =>
        {
            _isLoading = false;
            onConfigsUpdated(loaded);
        });
    }

    private void onExplicitUpdate(LoadedConfigs loaded)
    {
        store(loaded);
        Action[] listeners = [.. _listeners];
        _listeners.Clear();
        foreach (var listener in listeners)
            listener();
    }

    private void store(LoadedConfigs loaded)
    {
        _configCache.storePackVersion(loaded.packVersion);
        if (loaded.rawConfigs == null)
            return;
        foreach (var raw in JsonMapper.read<List<JRaw>>(loaded.rawConfigs.ToString()))
        {
            try
            {
                var text = raw.ToString();
                var config = ConfigConverter.readAny(text);
                _configCache.storeToCache(config.name, config.version, text);
            }
            catch (JsonException error)
            {
                // It must not look current, or it would never be asked for again.
                Log.error("[ConfigUpdater] a config is not stored: " + error.Message);
            }
        }
    }
}
