using Newtonsoft.Json;
using Velmora.Game.Core.Constants;

namespace Velmora.Game.Content.Configs;

/// <summary>The configurations that ship with the game.</summary>
public sealed class EmbeddedConfigProvider : ConfigProvider
{
    public EmbeddedConfigProvider()
    {
        foreach (var name in ConfigNames.builtIn)
            load(name);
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
