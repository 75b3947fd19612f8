using Newtonsoft.Json;
using Velmora.Game.Core.Constants;

namespace Velmora.Game.Content.Configs;

/// <summary>The configurations that ship with the game.</summary>
public sealed class EmbeddedConfigProvider : ConfigProvider
{
    public EmbeddedConfigProvider()
    {
        var read = new (BaseConfig? config, string? error)[ConfigNames.builtIn.Count];
        Parallel.For(0, read.Length, i => read[i] = load(ConfigNames.builtIn[i]));
        foreach (var (config, error) in read)
        {
            if (config != null)
                setConfig(config);
            else
                Log.error(error!);
        }
    }

    private static (BaseConfig?, string?) load(string name)
    {
        try
        {
            return BuiltInContent.readText($"{ApplicationConstants.EMBEDDED_CONFIG_PATH}/{name}") is { } text
                ? (ConfigConverter.readConfig(text, ConfigNames.getTypeByConfigName(name)!), null)
                : (null, $"[EmbeddedConfigProvider] embedded config [{name}] is not available. "
                    + "Please select menu windows->match3->configs->Force update Embedded Configs");
        }
        catch (Exception error) when (error is JsonException or IOException)
        {
            return (null, $"[EmbeddedConfigProvider] embedded config [{name}] can't be read: {error.Message}");
        }
    }
}
