using Velmora.Game.Content.Configs;

namespace Velmora.Game.Content.Updates;

/// <summary>Fetches configurations from the server and puts them into a provider.</summary>
public interface IConfigLoader
{
    /// <summary>Raised after the callbacks of each load, successful or not.</summary>
    event Action<LoadedConfigs> complete;

    /// <summary>Asks for what differs from the listed configurations. The callback comes in every case.</summary>
    void loadConfigs(IEnumerable<BaseConfig> configListToLoad, IConfigProvider configProvider, Action<LoadedConfigs> onComplete);
}
