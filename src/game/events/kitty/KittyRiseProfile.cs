/*
 * Registers the climb with the event framework: its type and feature, its place numbers, the names
 * of its intro and milestone, and its flows with the conditions that start them. flows gives each
 * pair a number for the moments it takes part in, while the two tested lists name their pairs
 * without numbers. KittyRiseIntroFlow is in none of these lists; KittyRiseIconFlow starts it from
 * the icon.
 */
using Velmora.Game.App.Contexts;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Hub;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Events.Kitty.Flows;
using EventsType = Velmora.Game.Economy.Rewards.IUniversalRewardPopupController.EventsType;

namespace Velmora.Game.Events.Kitty;

/// <summary>What the kitty rise is.</summary>
public sealed class KittyRiseProfile : EventProfile
{
    public override GameEventType type => GameEventType.KittyRise;

    public override GameFeatures feature => GameFeatures.KITTY_RISE;

    public override EventPlaces places { get; } = new() { refresh = 70, report = 20, gift = 20, screen = 30, reset = 50 };

    /// <summary>
    /// A moment that an entry does not name keeps the value it has from flow(). The conditions for
    /// reward, expiry and completion exclude one another through isCompleted and isExpired, so for
    /// the same state no two of these three flows are due.
    /// </summary>
    public override IReadOnlyList<EventFlowPlace> flows =>
    [
        flow<KittyRiseMilestoneIntroFlowCondition, KittyRiseMilestoneIntroFlow>() with { tested = 10 },
        flow<KittyRiseRewardCollectionFlowCondition, KittyRiseRewardCollectionFlow>() with { backAfterWin = 40, tested = 20 },
        flow<KittyRiseExpireFlowCondition, KittyRiseAutoExpireFlow>() with
        {
            firstRoom = 90,
            afterLoss = 40,
            backAfterWin = 170,
            tested = 110,
        },
        flow<KittyRiseCompleteFlowCondition, KittyRiseCompleteFlow>() with { backAfterWin = 180, tested = 120 },
        flow<KittyRisePenaltyFlowCondition, KittyRisePenaltyFlow>() with { afterLoss = 90 },
    ];

    public override IReadOnlyList<EventFlowPlace> testedAfterWin =>
    [
        flow<KittyRiseMilestoneIntroFlowCondition, KittyRiseMilestoneIntroFlow>(),
        flow<KittyRiseRewardCollectionFlowCondition, KittyRiseRewardCollectionFlow>(),
        flow<KittyRiseExpireFlowCondition, KittyRiseAutoExpireFlow>(),
        flow<KittyRiseCompleteFlowCondition, KittyRiseCompleteFlow>(),
    ];

    public override IReadOnlyList<EventFlowPlace> testedAfterLoss => [flow<KittyRisePenaltyFlowCondition, KittyRisePenaltyFlow>()];

    public override string milestoneName => "krMilestone";

    public override EventIntroNames intro => new("kittyRisePrefaceActive", "onKrIconPressed", static player => player.kittyRiseSaveData);

    public override EventsType giver => EventsType.KittyRise;
}
