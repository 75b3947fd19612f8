using Velmora.Game.App.Contexts;
using Velmora.Game.Content.Configs;
using Velmora.Game.Events;
using Velmora.Game.Events.Framework;
using Velmora.Server.Content;
using static Velmora.Game.App.Contexts.FeatureStatusProviderExtentions;

namespace Velmora.Server.Events;

/// <summary>From which level on each event is played, as the configuration that the games get says.</summary>
public sealed class EventUnlocks(ServerContent content)
{
    private readonly FeatureUnlockConfig _config = content.findConfig<FeatureUnlockConfig>() ?? new();

    public bool isUnlocked(GameEventType type, int level) =>
        _config.isOpen(toGameFeature(type), level)
        && (LiveEvents.findProfile(type)!.needs is not { } other || _config.isOpen(other, level));
}
