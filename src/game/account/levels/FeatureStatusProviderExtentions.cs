using Velmora.Game.App.Contexts;
using Velmora.Game.Events;
using Velmora.Game.Events.Framework;

namespace Velmora.Game.Account.Levels;

public static class FeatureStatusProviderExtentions
{
    public static bool isGameEventUnlocked(this IFeatureStatusProvider provider, GameEventType gameEventType) =>
        provider.isFeatureUnlocked(toGameFeature(gameEventType));

    public static GameFeatures toGameFeature(GameEventType gameEventType) =>
        LiveEvents.findProfile(gameEventType)?.feature ?? throw new ArgumentException($"Unknown gameEventType: {gameEventType}");
}
