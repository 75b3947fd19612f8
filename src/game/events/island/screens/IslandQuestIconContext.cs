/*
 * Keeps the icon's two flags in step with the event status and the quest data, and runs the
 * quest's flows on a press. A change in either holder leads to update(), which works out both
 * flags afresh. A press hands runFlows() to EventBoards, and runFlows() makes sure that there is
 * quest data before it queues the flows with their conditions.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Island.Flows;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Island.Screens;

/// <summary>How the quest's icon looks, and what a press on it leads to.</summary>
public sealed class IslandQuestIconContext : DataContext
{
    public const string NAME = "islandQuestEventIcon";

    private readonly IServiceLocator _services;

    public IslandQuestIconContext(IServiceLocator services)
    {
        _services = services;
        this["iconClick"] = () => services.getService<EventBoards>().openIfFree(GameEventType.IslandQuest, runFlows);
        services.getService<IEventsDataHolder>().onDataChanged += update;
        services.getService<IslandQuestDataHolder>().onDataChanged += _ => update();
        // The subscriptions only report later changes, so the first look is worked out here.
        update();
    }

    /// <summary>Whether the player is on a quest.</summary>
    public bool iconPanelVisible { get => getValue<bool>(); private set => setValue(value); }

    /// <summary>Whether the player can set out.</summary>
    public bool exclamationMarkActive { get => getValue<bool>(); private set => setValue(value); }

    /// <summary>
    /// Read anew at each use, so that runFlows() sees what its own request has brought.
    /// </summary>
    private IslandQuestData data => _services.getService<IslandQuestDataHolder>().getData();

    private void update()
    {
        var status = _services.getService<IEventsDataHolder>().getEventData(GameEventType.IslandQuest);
        iconPanelVisible = status is { joined: true, completed: false };
        // Needs both sources: an activated event that is not joined still gets no mark while
        // timeToNextEvent is, say, 30.
        exclamationMarkActive = status is { joined: false, activated: true, completed: false } && data.timeToNextEvent == 0;
    }

    private async Task runFlows()
    {
        // An earlier flow may have left the button hidden; each run starts with it shown.
        model?.getContext<IslandQuestContext>(IslandQuestContext.NAME)?.showCloseButton();
        // After a request that has failed, nothing is known and no flow would be due.
        if (!data.available)
            await _services.getService<IIslandQuestDataRequester>().requestAsync(GetIslandQuestEventCommand.ActionType.Status).patiently();
        // The order matters. A lost quest that is still open can meet the conditions of both the
        // lose flow and the claim flow, and the lose flow stands first. The page for waiting comes
        // last, behind the flows that end a quest and refresh its data.
        var flows = _services.getService<EventFlowCatalogue>();
        await new SequentialEventFlowFactory(new Queue<FlowEntry>(
        [
            flows.entry<IslandQuestMilestoneFlowCondition, IslandQuestMilestoneFlow>(),
            flows.entry<IslandQuestJoinFlowCondition, IslandQuestJoinFlow>(),
            flows.entry<IslandQuestExpireFlowCondition, IslandQuestExpireFlow>(),
            flows.entry<IslandQuestLoseFlowCondition, IslandQuestLoseFlow>(),
            flows.entry<IslandQuestClaimFlowCondition, IslandQuestClaimFlow>(),
            flows.entry<IslandQuestTryAgainInFlowCondition, IslandQuestTryAgainInFlow>(),
        ])).create().executeAsync();
    }
}
