/*
 * Describes the bounty to the events framework: its names, its places in the shared sequences and
 * the flows it plays at each moment. Each flow is paired with the condition that decides whether
 * it runs. The testers have lists of their own, which reuse these conditions but carry no places.
 */
using Velmora.Game.App.Contexts;
using Velmora.Game.Economy.Rewards.Popup;
using Velmora.Game.Events.Birdie.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Hub;
using Velmora.Game.Events.Framework.Moments;
using EventsType = Velmora.Game.Economy.Rewards.IUniversalRewardPopupController.EventsType;

namespace Velmora.Game.Events.Birdie;

/// <summary>What the birdie bounty is.</summary>
public sealed class BirdieBountyProfile : EventProfile
{
    public override GameEventType type => GameEventType.BirdieBounty;

    public override GameFeatures feature => GameFeatures.BIRDIE_BOUNTY;

    public override EventPlaces places { get; } = new() { refresh = 30, report = 10, gift = 10, screen = 50, reset = 20 };

    /// <summary>
    /// A flow belongs to the moments that are given a place. On the way back after a win the reward
    /// has 230 and the penalty 240; after a loss the penalty has 110 and the lost streak 130. These
    /// numbers matter relative to each other, so check the neighbours before changing one.
    /// </summary>
    public override IReadOnlyList<EventFlowPlace> flows =>
    [
        flow<BirdieBountyRewardFlowCondition, BirdieBountyRewardFlow>() with { backAfterWin = 230 },
        flow<BirdieBountyRewardExpiredFlowCondition, BirdieBountyPenaltyFlow>() with
        {
            firstRoom = 80,
            afterLoss = 110,
            backAfterWin = 240,
        },
        flow<BirdieBountyStreakLostFlowCondition, BirdieBountyStreakLostFlow>() with { afterLoss = 130 },
    ];

    /// <summary>
    /// The same condition as the real reward flow, but paired with the flow that only shows the
    /// full streak.
    /// </summary>
    public override IReadOnlyList<EventFlowPlace> testedAfterWin => [flow<BirdieBountyRewardFlowCondition, BirdieBountyMilestoneFlow>()];

    public override IReadOnlyList<EventFlowPlace> testedAfterLoss =>
    [
        flow<BirdieBountyRewardExpiredFlowCondition, BirdieBountyPenaltyFlow>(),
        flow<BirdieBountyStreakLostFlowCondition, BirdieBountyStreakLostFlow>(),
    ];

    public override string iconName => "earlyBird";

    public override bool fillsPanel => false;

    public override string milestoneName => "bfMilestone";

    public override EventIntroNames intro => new("birdieFeederPrefaceActive", "onBfIconPressed", static player => player.birdieBountyData);

    public override string resetCommand => "clearEarlyBird";

    public override string statusLine => "birdieFeederInfo";

    public override EventsType giver => EventsType.BirdieBounty;

    /// <summary>
    /// Both arguments are ignored: the entrance is the same for each gift.
    /// </summary>
    public override GiftEntrance getGiftEntrance(bool isContribution, int place) =>
        new(null, "entryEarlyBird", "entryEarlyBird", lookDelay: 2.5f);
}
