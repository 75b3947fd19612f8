using Velmora.Engine;
using Velmora.Game.Content.Configs;
using Velmora.Game.Events;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Hub;
using Velmora.Game.Events.Framework.Progression;
using Velmora.Server.Events;

namespace Velmora.Check;

/// <summary>Holds that each number of a live event stands for a whole one, and says what is missing and where it goes.</summary>
public static class EventCheck
{
    public static IEnumerable<string> run(FeatureUnlockConfig unlocks) => Enum.GetValues<GameEventType>().SelectMany(type => LiveEvents.findProfile(type) is { } profile
        ? findGaps(profile, unlocks)
        : [$"src/game/events/…/{type}Profile.cs is missing: it derives from {nameof(EventProfile)} and says what {type} is"]);

    private static IEnumerable<string> findGaps(EventProfile profile, FeatureUnlockConfig unlocks)
    {
        var (type, assets) = (profile.type, $"assets/Prefabs/Events/{profile.folder}");
        if (EventRules.all.FirstOrDefault(rules => rules.type == type) is not { } rules)
            yield return $"src/server/events/{profile.folder.ToLowerInvariant()}/{type}Rules.cs is missing: it derives from {nameof(EventRules)} and says how {type} is played";
        else if (rules.kind == EventKind.Picked && !has(type, "Offer"))
            yield return $"{assets}/Offer.xml is missing: the card of {type} among the events on offer, with the name {type}";
        if (!unlocks.knows(profile.unlockFlag) || profile.unlockLevel is { } level && !unlocks.knows(level))
            yield return $"assets/Data/Configs/featureUnlock.json lacks {type}: \"{profile.unlockLevel}\", the level after which it opens, and \"{profile.unlockFlag}\": true";
        if (!find<EventIcon>("EventsHub").Any(icon => icon.Type == type))
            yield return $"{assets}/Icon.xml is missing: the icon of {type} in the room, with an EventIcon of that type";
        if (!find<EventsProgressItemView>("EventsHub").Any(token => token.Type == type))
            yield return $"{assets}/Token.xml is missing: what a won level brings in {type}, with an EventsProgressItemView of that type";
        if (!has(type, "StartLevelEvents"))
            yield return $"{assets}/Earn.xml is missing: the row of {type} beside the start of a level, with the name {type}";

        if (profile.createRoot() == null)
            yield return $"src/game/events/{profile.folder.ToLowerInvariant()}/{type}CompositionRoot.cs is missing: it derives from {nameof(EventCompositionRoot)} and adds the event with addEvent";
    }

    private static List<T> find<T>(string template) where T : Component =>
        Resources.load<SceneObject>("Prefabs/Events/" + template)?.getAllInChildren<T>(includeInactive: true) ?? [];

    private static bool has(GameEventType type, string template) =>
        Resources.load<SceneObject>("Prefabs/Events/" + template) is { } whole && (whole.child(type.ToString()) ?? whole.child($"Side/{type}")) != null;
}
