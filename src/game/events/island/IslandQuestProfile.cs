/*
 * Describes the quest to the event framework as data: its type and feature, its places among the
 * other events, and pairs of a condition and a flow. Separate lists serve real play and the
 * testers' screen.
 */
using Velmora.Game.App.Contexts;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Events.Island.Flows;
using EventsType = Velmora.Game.Economy.Rewards.IUniversalRewardPopupController.EventsType;

namespace Velmora.Game.Events.Island;

/// <summary>What the island quest is.</summary>
public sealed class IslandQuestProfile : EventProfile
{
    public override GameEventType type => GameEventType.IslandQuest;

    public override GameFeatures feature => GameFeatures.ISLAND_QUEST;

    /// <summary>
    /// The quest takes no place for gift; its reward is paid by IslandQuestCompleter from the reply
    /// to the completing command.
    /// </summary>
    public override EventPlaces places { get; } = new() { refresh = 90, report = 30, gift = null, screen = 80, reset = 40 };

    /// <summary>
    /// For backAfterWin the numbers are 90 for expiry, 100 for loss, 110 for claim and 250 for
    /// milestone, so changing one can move a flow past its neighbours.
    /// </summary>
    public override IReadOnlyList<EventFlowPlace> flows =>
    [
        flow<IslandQuestExpireFlowCondition, IslandQuestExpireFlow>() with { firstRoom = 70, backAfterWin = 90 },
        flow<IslandQuestLoseFlowCondition, IslandQuestLoseFlow>() with { afterLoss = 100, backAfterWin = 100 },
        flow<IslandQuestClaimFlowCondition, IslandQuestClaimFlow>() with { backAfterWin = 110, tested = 160 },
        flow<IslandQuestMilestoneFlowCondition, IslandQuestMilestoneFlow>() with { afterLoss = 120, backAfterWin = 250 },
    ];

    /// <summary>
    /// These entries carry no numbers, so their position is the only order they state; here the
    /// milestone stands before the claim.
    /// </summary>
    public override IReadOnlyList<EventFlowPlace> testedAfterWin =>
    [
        flow<IslandQuestExpireFlowCondition, IslandQuestExpireFlow>(),
        flow<IslandQuestMilestoneFlowCondition, IslandQuestMilestoneFlow>(),
        flow<IslandQuestClaimFlowCondition, IslandQuestClaimFlow>(),
    ];

    public override IReadOnlyList<EventFlowPlace> testedAfterLoss =>
    [
        flow<IslandQuestMilestoneFlowCondition, IslandQuestMilestoneFlow>(),
        flow<IslandQuestLoseFlowCondition, IslandQuestLoseFlow>(),
    ];

    /// <summary>
    /// The join flow is listed only here, because in play IslandQuestEvent.createStartFlow creates
    /// it.
    /// </summary>
    public override IReadOnlyList<EventFlowPlace> testedAfterJoining => [flow<IslandQuestJoinFlowCondition, IslandQuestJoinFlow>()];

    public override bool fillsPanel => false;

    public override string milestoneName => "iqMilestone";

    public override EventsType giver => EventsType.IslandQuest;
}
