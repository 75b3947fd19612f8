using Velmora.Game.Account.Levels;
using Velmora.Game.App.Contexts;
using Velmora.Game.Events.Framework.Status;

namespace Velmora.Game.Events.Framework.Hub;

/// <inheritdoc/>
public sealed class StartLevelEventsPanelDataHolder(IEventsDataHolder eventsDataHolder, IFeatureStatusProvider featureStatusProvider)
    : IStartLevelEventsPanelDataHolder
{
    public List<GameEventType> getAvailableEvents() => [.. LiveEvents.profiles.Select(static one => one.type)
        .Where(type => featureStatusProvider.isGameEventUnlocked(type)
            && eventsDataHolder.getEventData(type) is { available: true, completed: false })];
}
