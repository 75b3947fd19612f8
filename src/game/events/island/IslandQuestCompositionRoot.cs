/*
 * Creates the quest's services and contexts and connects them. A reply goes from the requester
 * into the holder, and the holder's change event fills the screen context. When the countdown
 * ends, the server is asked how things stand.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Island.Screens;

namespace Velmora.Game.Events.Island;

/// <summary>Puts the island quest together.</summary>
public sealed class IslandQuestCompositionRoot : EventCompositionRoot
{
    protected override void compose()
    {
        var requester = register<IIslandQuestDataRequester>(new IslandQuestDataRequester());
        var holder = register(new IslandQuestDataHolder());
        // The same instance is registered a second time under its setter interface, so whoever
        // replaces the state and whoever reads it share one holder.
        register<IIslandQuestDataSetter>(holder);
        register(new IslandQuestCompleter());
        var monitor = addContext(IslandQuestExpirationMonitor.NAME, new IslandQuestExpirationMonitor());
        var waitMonitor = addContext(IslandQuestStartAfterLoseMonitor.NAME, new IslandQuestStartAfterLoseMonitor());
        var context = addContext(IslandQuestContext.NAME, new IslandQuestContext(getPopupManager, waitMonitor));
        addContext(IslandQuestIconContext.NAME, new IslandQuestIconContext(services));
        requester.onDataUpdated += holder.setData;
        holder.onDataChanged += context.fillContext;
        monitor.onExpired += () => onEventExpired().forget();
        addEvent(new IslandQuestEvent(monitor, services.createWithInjection<IslandQuestEventReseter>));
    }

    private async Task onEventExpired()
    {
        // This has to finish before activated is read, or the choice would rest on the status from
        // before the expiry. The quest itself is asked for only while it is still activated.
        await get<IEventsStatusRequester>().requestAsync();
        if (get<IEventsDataHolder>().getEventData(GameEventType.IslandQuest).activated)
            await get<IIslandQuestDataRequester>().requestAsync(GetIslandQuestEventCommand.ActionType.Status);
    }
}
