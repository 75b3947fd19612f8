/*
 * Shows testers the state of the seahorse race and lets them win, join and reset it. Place and
 * score come from the leaderboard in the holder, requests go through the race's requester, and a
 * reset goes through the live event.
 */
using Velmora.Game.App.Contexts;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Testers;
using Velmora.Game.Events.Seahorse.Data;
using Velmora.Game.Events.Seahorse.Flows;
using Velmora.Game.Events.Seahorse.Screens;
using static Velmora.Game.Events.Seahorse.Data.GetSeahorseEventCommand;

namespace Velmora.Game.Events.Seahorse;

/// <summary>The testers' screen of the seahorse race.</summary>
public sealed class SeahorseDebugContext : BaseEventDebugContext
{
    public const string NAME = "seahorseDebug";

    [InjectFromServiceLocator] private readonly ISeahorseDataRequester _shDataRequester = null!;
    [InjectFromServiceLocator] private readonly ISeahorseDataHolder _shDataHolder = null!;

    /// <summary>
    /// The path names the icon's click action, and addJoin adds joining to the screen.
    /// </summary>
    public SeahorseDebugContext()
        : base(NAME, GameFeatures.SEAHORSE, GameEventType.Seahorse, SeahorseRaceEventIconContext.NAME + ".iconClick") => addJoin();

    protected override int cooldown => data.cooldown;

    protected override int level => getUserPlaceAndScore(data.leaderboard).place;

    private SeahorseData data => _shDataHolder.getData();

    /// <summary>
    /// The first matching case wins, so a finished race reads COMPLETED even if its leaderboard is
    /// still filled. An available race with a null or empty leaderboard falls through to the last
    /// text.
    /// </summary>
    protected override string describe() => data switch
    {
        { finished: true } => "COMPLETED",
        { available: true, leaderboard: [_, ..] } =>
            $"ACTIVE\nPlace: {level}\nScore: {getUserPlaceAndScore(data.leaderboard).score}\nMax Score: {data.maxScore}",
        _ => "Not available, need to join first",
    };

    /// <summary>
    /// A loss is sent as Status, so it only asks for the current state. The request counts as
    /// successful when the reply has at least one racer.
    /// </summary>
    protected override async Task<bool> request(bool isWin, int debugTimeRewind) =>
        (await _shDataRequester.requestAsync(isWin ? ActionType.Win : ActionType.Status, debugTimeRewind)).leaderboard is [_, ..];

    /// <summary>There is nothing to ask about before the tester joins.</summary>
    protected override Task reset() => liveEvent.resetAsync();

    /// <summary>The next news of the race ends its popup, which stays open after some of the flows.</summary>
    protected override async Task join()
    {
        // The join flows must end before the status is asked for, as that reply brings the news
        // for the popup. A popup still on the scene is then closed as if the player had pressed
        // close.
        await runJoinFlows();
        await _shDataRequester.requestAsync(ActionType.Status);
        if (EventStage.popups.getPopup<SeahorseRacePopup>(false) is { IsActiveOnScene: true } popup)
            popup.onCloseClicked();
    }

    /// <summary>
    /// Only the flow that collects the reward is logged as a milestone; the others give an empty
    /// string.
    /// </summary>
    protected override string getLogValueForMilestone(IEventFlow activeFlow) =>
        activeFlow is SeahorseRaceRewardCollectionFlow ? LogItem.MILESTONE : "";
}
