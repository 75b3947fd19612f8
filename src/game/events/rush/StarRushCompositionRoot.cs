using Velmora.Game.Economy.Rewards;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Rush.Flows;
using Velmora.Game.Events.Rush.Screens;

namespace Velmora.Game.Events.Rush;

/// <summary>Puts the star rush together.</summary>
public sealed class StarRushCompositionRoot : EventCompositionRoot
{
    protected override void compose()
    {
        var holder = new StarRushDataHolder();
        register<IStarRushDataHolder>(holder);
        register<IStarRushDataSetter>(holder);
        var claims = new EventClaims(services, ClaimStarRushEventCommand.name, RewardTypes.STAR_RUSH);
        register<IStarRushDataRequester>(new StarRushDataRequester(claims, holder)).onDataUpdated += holder.setData;
        var monitor = addContext(StarRushExpirationMonitor.NAME, new StarRushExpirationMonitor());
        services.registerService<IStarRushExpirationMonitor>(monitor);
        monitor.onExpired += () => onEventExpired().forget();
        holder.onDataChanged += addContext(StarRushPopupContext.NAME, new StarRushPopupContext(getPopupManager)).fill;
        holder.onDataChanged += addContext(StarRushLeaderboardContext.NAME, new StarRushLeaderboardContext()).fill;
        holder.onDataChanged += addContext(StarRushDataContext.NAME, new StarRushDataContext()).fill;
        addContext(StarRushEventIconContext.NAME, new StarRushEventIconContext(services));
        addContext(StarRushFlyItemsContext.NAME, new StarRushFlyItemsContext());
        addEvent(new StarRushEvent());
    }

    /// <summary>The timer of a race that is no longer the player's pick runs out too, and nothing is left to close then.</summary>
    private async Task onEventExpired()
    {
        if (get<IEventsDataHolder>().getEventData(GameEventType.StarRush) is { activated: true, completed: false })
            await flows.create<StarRushAutoExpireFlow>().executeAsync();
    }
}
