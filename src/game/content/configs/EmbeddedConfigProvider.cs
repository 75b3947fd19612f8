using Newtonsoft.Json;
using Velmora.Game.Core.Constants;

namespace Velmora.Game.Content.Configs;

/// <summary>The configurations that ship with the game.</summary>
public sealed class EmbeddedConfigProvider : ConfigProvider
{
    private static readonly Shared<Lazy<EmbeddedConfigProvider>?> _ahead = new();

    public EmbeddedConfigProvider()
    {
        foreach (var name in ConfigNames.builtIn)
            load(name);
    }

    /// <summary>Reads them on another thread, since that takes as long as a frame may.</summary>
    public static async Task readAhead()
    {
        var configs = await World.current.loop.onWorker(static () => new EmbeddedConfigProvider());
        _ahead.value = new Lazy<EmbeddedConfigProvider>(configs);
    }

    /// <summary>Takes those that somebody reads for this game.</summary>
    public static void expect(Lazy<EmbeddedConfigProvider> configs) => _ahead.value = configs;

    /// <summary>Those that were read ahead, for one owner; else they are read now.</summary>
    public static EmbeddedConfigProvider take()
    {
        var configs = _ahead.value?.Value ?? new EmbeddedConfigProvider();
        _ahead.value = null;
        return configs;
    }

    private void load(string name)
    {
        try
        {
            if (BuiltInContent.readText($"{ApplicationConstants.EMBEDDED_CONFIG_PATH}/{name}") is { } text)
                setConfig(ConfigConverter.readConfig(text, ConfigNames.getTypeByConfigName(name)!));
            else
                Log.error($"[EmbeddedConfigProvider] embedded config [{name}] is not available. "
                    + "Please select menu windows->match3->configs->Force update Embedded Configs");
        }
        catch (Exception error) when (error is JsonException or IOException)
        {
            Log.error($"[EmbeddedConfigProvider] embedded config [{name}] can't be read: {error.Message}");
        }
    }
}
