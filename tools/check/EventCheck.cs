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
    public static IEnumerable<string> run(FeatureUnlockConfig unlocks) =>
        Enum.GetValues<GameEventType>().SelectMany(type => LiveEvents.findProfile(type) is { } profile
            ? findGapsInCode(profile).Concat(findGapsOnScreens(profile)).Append(findGapInUnlocks(profile, unlocks)).OfType<string>()
            : [$"src/game/events/…/{type}Profile.cs is missing: it derives from {nameof(EventProfile)} and says what {type} is"]);

    private static IEnumerable<string> findGapsInCode(EventProfile profile)
    {
        var (type, folder) = (profile.type, profile.folder.ToLowerInvariant());
        if (EventRules.all.FirstOrDefault(rules => rules.type == type) is not { } rules)
            yield return $"src/server/events/{folder}/{type}Rules.cs is missing: it derives from {nameof(EventRules)} and says how {type} is played";
        else if (rules.kind == EventKind.Picked)
            foreach (var gap in findGapsInPlay(profile))
                yield return gap;
        if (profile.createRoot() == null)
            yield return $"src/game/events/{folder}/{type}CompositionRoot.cs is missing: it derives from {nameof(EventCompositionRoot)} and adds the event with addEvent";
    }

    /// <summary>What players who have picked it would miss.</summary>
    private static IEnumerable<string> findGapsInPlay(EventProfile profile)
    {
        if (profile.flows.Count == 0)
            yield return $"{profile.GetType().Name}.cs names no {nameof(EventProfile.flows)}: nobody would see how {profile.type} ends";
        foreach (var live in classesOf<LiveEvent>(profile.GetType()).Where(one => isIn(profile, one)))
            foreach (var (method, use) in new[] { (nameof(LiveEvent.createStartFlow), "begins when it is picked"),
                (nameof(LiveEvent.reportAsync), "hears of won levels") })
                if (live.GetMethod(method)!.DeclaringType == typeof(LiveEvent))
                    yield return $"{live.Name}.cs doesn't override {method}, by which {profile.type} {use}";
    }

    private static IEnumerable<string> findGapsOnScreens(EventProfile profile)
    {
        var (type, assets) = (profile.type, $"assets/Prefabs/Events/{profile.folder}");
        if (!find<EventIcon>().Any(icon => icon.Type == type))
            yield return $"{assets}/Icon.xml is missing: the icon of {type} in the room, with an {nameof(EventIcon)} of that type";
        if (!find<EventsProgressItemView>().Any(token => token.Type == type))
            yield return $"{assets}/Token.xml is missing: what a won level brings in {type}, with an {nameof(EventsProgressItemView)} of that type";
        if (Resources.load<SceneObject>("Prefabs/Events/StartLevelEvents")?.child($"Side/{type}") == null)
            yield return $"{assets}/Earn.xml is missing: the row beside the start of a level, with the name {type}";
        if (!profile.isOfClubs && Resources.load<SceneObject>("Prefabs/Events/Offer")?.child(type.ToString()) == null)
            yield return $"{assets}/Offer.xml is missing: the card among the events on offer, with the name {type}";
    }

    private static string? findGapInUnlocks(EventProfile profile, FeatureUnlockConfig unlocks) =>
        unlocks.knows(profile.unlockFlag) && (profile.unlockLevel == null || unlocks.knows(profile.unlockLevel)) ? null
        : $"assets/Data/Configs/featureUnlock.json lacks {profile.type}: \"{profile.unlockLevel}\", the level after which it opens, and \"{profile.unlockFlag}\": true";

    private static List<T> find<T>() where T : Component =>
        Resources.load<SceneObject>("Prefabs/Events/EventsHub")?.getAllInChildren<T>(includeInactive: true) ?? [];

    private static IEnumerable<Type> classesOf<T>(Type neighbour) =>
        neighbour.Assembly.GetTypes().Where(static one => one.IsSubclassOf(typeof(T)) && !one.IsAbstract);

    private static bool isIn(EventProfile profile, Type one) =>
        $"{one.Namespace}.".StartsWith(profile.GetType().Namespace + ".", StringComparison.Ordinal);
}
