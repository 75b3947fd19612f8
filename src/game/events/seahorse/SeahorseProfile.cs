/*
 * Describes the seahorse race to the event framework: its keys, its places among the events, and
 * the flows that may run at each moment. A flow is always paired with the condition that decides
 * whether it runs, and one flow or condition can appear in several pairs.
 */
using Velmora.Game.App.Contexts;
using Velmora.Game.Economy.Rewards.Popup;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Events.Seahorse.Flows;
using EventsType = Velmora.Game.Economy.Rewards.IUniversalRewardPopupController.EventsType;

namespace Velmora.Game.Events.Seahorse;

/// <summary>What the seahorse race is.</summary>
public sealed class SeahorseProfile : EventProfile
{
    public override GameEventType type => GameEventType.Seahorse;

    public override GameFeatures feature => GameFeatures.SEAHORSE;

    public override string unlockLevel => "seaHorse";

    public override string unlockFlag => "seaHorseStatus";

    public override EventPlaces places { get; } = new() { refresh = 80, report = 50, gift = 70, screen = 10, reset = 60 };

    /// <summary>
    /// Expiry is listed twice under one condition, with no moment in common: in firstRoom the race
    /// ends silently, at the other moments the popup is shown first.
    /// </summary>
    public override IReadOnlyList<EventFlowPlace> flows =>
    [
        flow<SeahorseRaceExpireFlowCondition, SeahorseRaceAutoExpireFlow>() with { firstRoom = 10 },
        flow<SeahorseRaceExpireFlowCondition, SeahorseRaceExpireFlow>() with { afterLoss = 50, backAfterWin = 190, tested = 130 },
        flow<SeahorseRaceAllPrizesWonFlowCondition, SeahorseRaceAllPrizesWonFlow>() with
        {
            firstRoom = 40,
            afterLoss = 60,
            backAfterWin = 200,
            tested = 140,
        },
        flow<SeahorseRaceRewardCollectionFlowCondition, SeahorseRaceRewardCollectionFlow>() with { backAfterWin = 130, tested = 90 },
        flow<SeahorseRaceNextInvitationFlowCondition, SeahorseRaceJoinFlow>() with { backAfterWin = 210 },
    ];

    public override IReadOnlyList<EventFlowPlace> testedAfterWin =>
    [
        flow<SeahorseRaceRewardCollectionFlowCondition, SeahorseRaceRewardCollectionFlow>(),
        flow<SeahorseRaceExpireFlowCondition, SeahorseRaceExpireFlow>(),
        flow<SeahorseRaceAllPrizesWonFlowCondition, SeahorseRaceAllPrizesWonFlow>(),
    ];

    /// <summary>
    /// The last three conditions exclude one another: the leaderboard needs time left and fewer
    /// than three prizes gone to others, expiry needs the time to be up, and the third needs time
    /// left and exactly three gone.
    /// </summary>
    public override IReadOnlyList<EventFlowPlace> testedAfterJoining =>
    [
        flow<SeahorseRaceJoinFlowCondition, SeahorseRaceJoinFlow>(),
        flow<SeahorseRaceOpenLeaderboardFlowCondition, SeahorseRaceOpenLeaderboardFlow>(),
        flow<SeahorseRaceExpireFlowCondition, SeahorseRaceExpireFlow>(),
        flow<SeahorseRaceAllPrizesWonFlowCondition, SeahorseRaceAllPrizesWonFlow>(),
    ];

    public override string milestoneName => "shMilestone";

    public override string title => "Seahorse race";

    public override EventsType giver => EventsType.Seahorse;

    /// <summary>
    /// Place 2 gives "entrySeahorseTwo"; a place outside 1 to 3 gives a null name. isContribution
    /// makes no difference here.
    /// </summary>
    public override GiftEntrance getGiftEntrance(bool isContribution, int place) =>
        new(place switch { 1 => "entrySeahorseOne", 2 => "entrySeahorseTwo", 3 => "entrySeahorseThree", _ => null });
}
