/*
 * Lets testers report a win or a loss by hand, with a shift of the clock, and then play the flows
 * that follow. A report goes through the same requester and recorder as one from KittyRiseEvent,
 * while the shown values are read from the holder.
 */
using Velmora.Game.App.Contexts;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Testers;
using Velmora.Game.Events.Kitty.Flows;
using Velmora.Game.Events.Kitty.Screens;
using static Velmora.Game.Events.Kitty.GetKittyRiseCommand;

namespace Velmora.Game.Events.Kitty;

/// <summary>The testers' screen of the kitty rise.</summary>
public sealed class KittyRiseDebugContext()
    : BaseEventDebugContext(NAME, GameFeatures.KITTY_RISE, GameEventType.KittyRise, KittyRiseEventContext.NAME + ".iconBtnPressed")
{
    public const string NAME = "kittyRiseDebug";

    [InjectFromServiceLocator] private readonly IKittyRiseDataRequester _kittyRiseDataRequester = null!;
    [InjectFromServiceLocator] private readonly IKittyRiseDataHolder _kittyRiseDataHolder = null!;
    [InjectFromServiceLocator] private readonly KittyRiseHistoryRecorder _recorder = null!;

    protected override int cooldown => data.cooldown;

    protected override int level => data.totalProgression;

    /// <summary>
    /// Also false while the event's context isn't there, since the pattern doesn't match null.
    /// </summary>
    protected override bool canOpen =>
        base.canOpen && GameSession.getModel().getContext<KittyRiseEventContext>(KittyRiseEventContext.NAME) is { canPressBtnIcon: true };

    private KittyRiseData data => _kittyRiseDataHolder.getData();

    /// <summary>
    /// The order of the cases matters: Empty is caught by the first, and a completed climb must be
    /// told apart before the last, which takes the rest.
    /// </summary>
    protected override string describe() => data switch
    {
        { available: false } => "NOT AVAILABLE",
        { completed: true } => "COMPLETED",
        _ => $"ACTIVE\ncurrentLevel: {data.totalProgression}\nplatform: {data.platform}\nlives: {data.lives}",
    };

    /// <summary>
    /// The requester raises its result before it ends, so the holder is up to date when the await
    /// returns. The recorder gets the reply even if it isn't available; false then tells the base
    /// class that the request brought no climb.
    /// </summary>
    protected override async Task<bool> request(bool isWin, int debugTimeRewind)
    {
        var action = isWin ? ActionType.Win : ActionType.Lose;
        var reply = await _kittyRiseDataRequester.requestAsync(action, debugTimeRewind);
        if (reply.available)
            Log.info($"{action}");
        _recorder.update(reply);
        return reply.available;
    }

    protected override Task runFlows(bool isWin) => isWin ? runWinFlows() : runLostFlow(isLogged: true);

    /// <summary>
    /// Flows of other types give an empty text.
    /// </summary>
    protected override string getLogValueForMilestone(IEventFlow activeFlow) =>
        activeFlow is KittyRiseRewardCollectionFlow or KittyRiseAutoExpireFlow or KittyRiseCompleteFlow or KittyRisePenaltyFlow
            ? LogItem.MILESTONE
            : "";
}
