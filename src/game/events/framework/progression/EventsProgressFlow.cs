using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Hub;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Framework.Progression;

/// <summary>Locks the icons, and lets the tokens of a won level fly to them.</summary>
public sealed class EventsProgressFlow(IServiceLocator serviceLocator) : AsyncEventFlow
{
    /// <summary>Seconds after which the room goes on without a panel that has not ended.</summary>
    private const double LONGEST = 15;

    [InjectFromServiceLocator] private readonly IModel _model = null!;

    protected override async Task run()
    {
        if (EventsHub.find() is not { } hub)
            return;
        var context = serviceLocator.createWithInjection<EventsProgressionContext>();
        _model.registerContext(EventsProgressionContext.NAME, context);
        hub.disableIconInteractions();
        hub.setEventRewardsActive(true);
        var background = World.current.find<EventsProgressionBackground>(includeInactive: true);
        background?.show();
        await collect(context, hub);
        hub.setEventRewardsActive(false);
        background?.hide();
    }

    private static async Task collect(EventsProgressionContext context, EventsHub hub)
    {
        var (isCollected, end) = (false, World.current.clock.time + LONGEST);
        context.subcribeOnItemsCollected(onCollected);
        context.collectIcons();
        await FlowWaits.until(() => isCollected || hub.isDestroyed || World.current.clock.time > end);
        context.unsubcribeOnItemsCollected(onCollected);

        void onCollected() => isCollected = true;
    }
}
