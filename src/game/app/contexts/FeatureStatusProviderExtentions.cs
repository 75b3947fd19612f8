/*
 * Lets callers ask by event type whether a game event is open, by translating the type into its
 * feature and passing that to the provider.
 */
using Velmora.Game.Events;

namespace Velmora.Game.App.Contexts;

public static class FeatureStatusProviderExtentions
{
    public static bool isGameEventUnlocked(this IFeatureStatusProvider provider, GameEventType gameEventType) =>
        provider.isFeatureUnlocked(toGameFeature(gameEventType));

    /// <summary>
    /// A type without a line throws instead of counting as locked, and isGameEventUnlocked() passes
    /// that on, so a new event type needs its entry before anyone asks for it.
    /// </summary>
    public static GameFeatures toGameFeature(GameEventType gameEventType) => gameEventType switch
    {
        GameEventType.StarsEvent => GameFeatures.STARS_EVENT,
        GameEventType.StarsEventForBegginers => GameFeatures.STARS_EVENT_FOR_BEGINNERS,
        GameEventType.ClubQuest => GameFeatures.CLUB_QUESTS,
        GameEventType.DesignersCup => GameFeatures.DESIGNERS_CUP,
        GameEventType.KittyRise => GameFeatures.KITTY_RISE,
        GameEventType.ClubChallenge => GameFeatures.CLUB_CHALLANGE,
        GameEventType.Seahorse => GameFeatures.SEAHORSE,
        GameEventType.IslandQuest => GameFeatures.ISLAND_QUEST,
        GameEventType.StarRush => GameFeatures.STAR_RUSH,
        GameEventType.BirdieBounty => GameFeatures.BIRDIE_BOUNTY,
        _ => throw new ArgumentException($"Unknown gameEventType: {gameEventType}"),
    };
}
