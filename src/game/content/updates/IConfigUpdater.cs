using Velmora.Game.Content.Configs;

namespace Velmora.Game.Content.Updates;

/// <summary>A provider that the server keeps current.</summary>
public interface IConfigUpdater : IConfigProvider
{
    /// <summary>Stores what a load brought and announces it.</summary>
    void onConfigsUpdated(LoadedConfigs loaded);

    /// <summary>Loads now and calls back when it has been stored. Nobody else is told.</summary>
    void updateConfigs(Action onConfigsUpdated);
}
