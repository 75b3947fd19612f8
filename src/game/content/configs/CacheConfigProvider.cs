/*
 * Fills itself in the constructor, going through the shipped configurations and putting a cached
 * copy in place of each one that is older and whose copy can be read. A cached configuration
 * without a shipped counterpart is not looked up here. Afterwards it listens to the cache, so that
 * the versions it reports follow what is stored, until Dispose ends the subscription.
 */
using Newtonsoft.Json;

namespace Velmora.Game.Content.Configs;

/// <summary>Takes each configuration from the cache where that copy is newer than the one that ships with the game.</summary>
public class CacheConfigProvider : ConfigProvider, IDisposable
{
    private readonly IConfigCache _configCache;
    private readonly IConfigProvider _embeddedConfigProvider;

    public CacheConfigProvider(IConfigCache configCache, IConfigProvider embeddedConfigProvider)
    {
        _configCache = configCache;
        _embeddedConfigProvider = embeddedConfigProvider;
        foreach (var embedded in _embeddedConfigProvider.getConfigList())
            setConfig(readNewer(embedded) ?? embedded);
        _configCache.onConfigStored += onConfigStored;
    }

    /// <summary>Whether the copy in use is the one that ships with the game, and its version.</summary>
    public static bool isConfigEmbedded(
        string seekConfigName, IConfigCache configCache, IConfigProvider embeddedConfigProvider, out int version)
    {
        var cached = configCache.getConfigVersion(seekConfigName);
        version = embeddedConfigProvider.getConfigVersion(seekConfigName);
        // Equal versions count as shipped, as in readNewer: 7 shipped and 7 cached give true and
        // 7, while 8 cached gives false and 8. Only the numbers are compared; the cached text is
        // not read.
        if (version >= cached)
            return true;
        version = cached;
        return false;
    }

    public override int getPackVersion() => _configCache.getPackVersion();

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Without this the cache's event would keep the provider reachable and go on calling it.
    /// </summary>
    protected virtual void Dispose(bool disposing) => _configCache.onConfigStored -= onConfigStored;

    private BaseConfig? readNewer(BaseConfig embedded)
    {
        var name = embedded.name;
        if (embedded.version < _configCache.getConfigVersion(name))
        {
            var reason = "";
            try
            {
                // A null result, another name inside the text and a JsonException all end in the
                // error below and the shipped copy; only the exception adds a reason.
                if (ConfigConverter.readConfig(_configCache.loadFromCache(name)) is { } cached && cached.name == name)
                {
                    Log.info($"[CacheConfigProvider] used config from cache : {name} version :{cached.version}");
                    return cached;
                }
            }
            catch (JsonException error)
            {
                reason = " by reason : " + error.Message;
            }
            Log.error($"[CacheConfigProvider] can't deserialize config from cache : {name}{reason}");
        }
        Log.info($"[CacheConfigProvider] used embedded config : {name} version :{embedded.version}");
        return null;
    }

    private void onConfigStored(string name, int version)
    {
        // Changes only the version number of the held record, not its content; a name without a
        // record is passed over.
        if (findOrNull(name) is { } config)
            config.version = version;
    }
}
