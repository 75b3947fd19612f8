namespace Velmora.Game.App.Contexts;

/// <summary>Knows which features are open to the player.</summary>
public interface IFeatureStatusProvider
{
    bool isFeatureUnlocked(GameFeatures feature);

    /// <summary>Hears of changes, not of the present status.</summary>
    void addListener(GameFeatures feature, Action<bool> onStatusChanged);

    void removeListener(GameFeatures feature, Action<bool> onStatusChanged);

    /// <summary>Whether the player's level is known. Until then everything that needs a level is closed.</summary>
    bool isReady();

    void waitUntilInitialized(Action callback);
}
