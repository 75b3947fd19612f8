using Velmora.Game.Content.Configs;

namespace Velmora.Game.Content.Updates;

public static class ConfigProviderExtensions
{
    /// <summary>
    /// Takes in configurations from the server. Any other version than the held one wins, also a lower one: the server
    /// can take a change back.
    /// </summary>
    public static void applyConfigs(this IConfigProvider provider, IEnumerable<BaseConfig> configs, string source)
    {
        foreach (var config in configs)
        {
            if (provider.hasConfig(config.name) && provider.getConfigVersion(config.name) == config.version)
            {
                Log.info($"[{source}] selected local config {config.name} because local version is greater or equal");
                continue;
            }
            Log.info($"[{source}] replaced local config {config.name} by remote config with version : {config.version}");
            provider.setConfig(config);
        }
    }
}
