/*
 * Drives the icon of the seahorse race. After injection it builds the flow queue, binds the click
 * and follows the event data, from which both badges are derived. A press hands executeFlow to
 * EventBoards.openIfFree; executeFlow starts the flow handler and ends when the handler calls
 * back.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Seahorse.Flows;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Seahorse.Screens;

/// <summary>How the race's icon looks, and what a press on it leads to.</summary>
public sealed class SeahorseRaceEventIconContext : DataContext
{
    public const string NAME = "seahorseRaceEventIcon";

    [InjectFromServiceLocator] private readonly IEventsDataHolder _eventsDataHolder = null!;
    [InjectFromServiceLocator] private readonly EventFlowCatalogue _flows = null!;
    [InjectFromServiceLocator] private readonly EventBoards _boards = null!;
    private ISeahorseIconFlowHandler _flowHandler = null!;

    /// <summary>Whether the player is in a race.</summary>
    public bool iconPanelVisible { get => getValue<bool>(); private set => setValue(value); }

    /// <summary>Whether a race waits for the player to start it.</summary>
    public bool exclamationMarkActive { get => getValue<bool>(); private set => setValue(value); }

    public void onIconClick() => _boards.openIfFree(GameEventType.Seahorse, executeFlow);

    public void onEventDataChanged()
    {
        // At most one of the two is on: joined shows the panel, activated without joined shows the
        // mark, and with neither flag both are off.
        var entry = _eventsDataHolder.getEventData(GameEventType.Seahorse);
        (iconPanelVisible, exclamationMarkActive) = (entry.joined, entry is { joined: false, activated: true });
    }

    [OnFieldsInjected]
    private void onInitialized()
    {
        // Needs the injected _flows, which would still be null in a constructor.
        _flowHandler = new SeahorseIconFlowHandler(createFlows());
        this["iconClick"] = (Action)onIconClick;
        _eventsDataHolder.onDataChanged += onEventDataChanged;
        // The subscription tells only of later changes, so the present state is read once here.
        onEventDataChanged();
    }

    private async Task executeFlow()
    {
        // Turns the handler's callback into a task that stays open until the callback comes.
        // SetResult accepts one call; a second would throw.
        var ended = new TaskCompletionSource();
        _flowHandler.executeFlow(ended.SetResult);
        await ended.Task;
    }

    /// <summary>
    /// The join flow stands in the queue twice: first under its own condition, and last under the
    /// restart condition.
    /// </summary>
    private SequentialEventFlowFactory createFlows() => new(new Queue<FlowEntry>(
    [
        _flows.entry<SeahorseRaceJoinFlowCondition, SeahorseRaceJoinFlow>(),
        _flows.entry<SeahorseRaceRewardCollectionFlowCondition, SeahorseRaceRewardCollectionFlow>(),
        _flows.entry<SeahorseRaceOpenLeaderboardFlowCondition, SeahorseRaceOpenLeaderboardFlow>(),
        _flows.entry<SeahorseRaceExpireFlowCondition, SeahorseRaceExpireFlow>(),
        _flows.entry<SeahorseRaceAllPrizesWonFlowCondition, SeahorseRaceAllPrizesWonFlow>(),
        _flows.entry<SeahorseRaceRestartFlowCondition, SeahorseRaceJoinFlow>(),
    ]));
}
