using Velmora.Game.App.Contexts;
using Velmora.Game.Clubs.Quest.Flows;
using Velmora.Game.Economy.Rewards.Popup;
using Velmora.Game.Events;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Hub;
using Velmora.Game.Events.Framework.Moments;
using EventsType = Velmora.Game.Economy.Rewards.IUniversalRewardPopupController.EventsType;

namespace Velmora.Game.Clubs.Quest;

/// <summary>What the club quest is among the live events.</summary>
public sealed class ClubQuestProfile : EventProfile
{
    public override GameEventType type => GameEventType.ClubQuest;

    public override GameFeatures feature => GameFeatures.CLUB_QUESTS;

    /// <summary>It has no level of its own, and opens with the clubs.</summary>
    public override GameFeatures? needs => GameFeatures.GROUPS;

    public override string? unlockLevel => null;

    public override EventPlaces places { get; } = new() { refresh = 50, report = null, gift = 50, screen = 60, reset = null };

    public override IReadOnlyList<EventFlowPlace> flows =>
    [
        flow<ClubQuestFinishedWithRewardsFlowCondition, ClubQuestFinishedWithRewardsFlow>() with { beforeLevel = 10, backAfterWin = 150 },
        flow<ClubQuestMilestoneFlowCondition, ClubQuestMilestoneFlow>() with { beforeLevel = 20, backAfterWin = 70, tested = 60 },
        flow<ClubQuestIntroMilestoneFlowCondition, ClubQuestMilestoneIntroFlow>() with { backAfterWin = 60, tested = 50 },
        flow<ClubQuestExpiredWithNoRewardsFlowCondition, ClubQuestExpiredWithNoRewardsFlow>() with { afterLoss = 10, backAfterWin = 160 },
    ];

    public override IReadOnlyList<EventFlowPlace> testedAfterWin =>
    [
        flow<ClubQuestIntroMilestoneFlowCondition, ClubQuestMilestoneIntroFlow>(),
        flow<ClubQuestMilestoneFlowCondition, ClubQuestMilestoneFlow>(),
    ];

    public override IReadOnlyList<EventFlowPlace> testedAfterJoining => [flow<ClubQuestIntroFlowCondition, ClubQuestIntroFlow>()];

    public override bool isOfClubs => true;

    public override string milestoneName => "cqMilestone";

    public override EventIntroNames intro => new("clubQuestPrefaceActive", "onCqIconPressed", static player => player.clubQuestData);

    public override EventsType giver => EventsType.ClubQuest;

    public override GiftEntrance getGiftEntrance(bool isContribution, int place) => new("entryClubQuests");
}
