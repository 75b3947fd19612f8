/*
 * Gives testers a screen that reports wins and losses of the bounty and plays the flows that
 * follow. The base context drives it: request sends the outcome, with a shift of the clock if the
 * tester wants one, and runFlows picks the flows for a win or a loss. Level, cooldown and
 * description are read from the holder at each call, so they show the latest reply that was stored
 * there.
 */
using Velmora.Game.App.Contexts;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Birdie.Flows;
using Velmora.Game.Events.Birdie.Screens;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Testers;
using static Velmora.Game.Events.Birdie.GetBirdieBountyCommand;

namespace Velmora.Game.Events.Birdie;

/// <summary>The testers' screen of the birdie bounty.</summary>
public sealed class BirdFeederDebugContext()
    : BaseEventDebugContext(NAME, GameFeatures.BIRDIE_BOUNTY, GameEventType.BirdieBounty,
        BirdieBountyContext.NAME + ".openManuallyEventCommand")
{
    public const string NAME = "birdFeederDebug";

    [InjectFromServiceLocator] private readonly IBirdieBountyDataRequester _bfDataRequester = null!;
    [InjectFromServiceLocator] private readonly IBirdieBountyDataHolder _bfDataHolder = null!;

    protected override int cooldown => data.cooldown;

    protected override int level => data.winsCount;

    private BirdieBountyData data => _bfDataHolder.getData();

    /// <summary>A loss shows its cost at once: what follows for all events together is what follows a win.</summary>
    public override async Task sendAction()
    {
        // The lost flow runs only when sendOutcome has given true and the outcome was a loss;
        // after a win nothing is added here.
        if (await sendOutcome(requestWithOthers) && !win)
            await EventDebugPanel.stepAside(() => runLostFlow());
    }

    protected override string describe() => data.available ? $"ACTIVE\nPlace: {level}" : "Not available";

    /// <summary>
    /// A request that has failed answers with the empty state, so it counts as false here.
    /// </summary>
    protected override async Task<bool> request(bool isWin, int debugTimeRewind) =>
        (await _bfDataRequester.requestAsync(isWin ? ActionType.Win : ActionType.Lose, debugTimeRewind)).available;

    protected override Task runFlows(bool isWin) => isWin ? runWinFlows() : runLostFlow();

    protected override string getLogValueForMilestone(IEventFlow activeFlow) =>
        activeFlow is BirdieBountyMilestoneFlow ? LogItem.MILESTONE : "";
}
