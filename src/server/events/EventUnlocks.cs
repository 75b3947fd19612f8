using Velmora.Game.Account.Levels;
using Velmora.Game.Content.Configs;
using Velmora.Game.Events;
using Velmora.Game.Events.Framework;
using Velmora.Server.Content;
using static Velmora.Game.Account.Levels.FeatureStatusProviderExtentions;

namespace Velmora.Server.Events;

/// <summary>From which level on each event is played, and up to which, as the configurations that the games get say.</summary>
public sealed class EventUnlocks(ServerContent content)
{
    private readonly FeatureUnlockConfig _config = content.findConfig<FeatureUnlockConfig>() ?? new();

    /// <summary>Whether there is a level left for a player who has come to that number.</summary>
    public bool hasLevel(int number) => content.findConfig<LevelsConfig>() is not { } levels
        || levels.getLevelId(number) is var id && id <= levels.maxLevel && (id < 1 || content.findLevel(id) != null);

    public bool isUnlocked(GameEventType type, int level) =>
        _config.isOpen(toGameFeature(type), level)
        && (LiveEvents.findProfile(type)!.needs is not { } other || _config.isOpen(other, level));
}
