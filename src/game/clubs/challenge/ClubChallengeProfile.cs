using Velmora.Game.App.Contexts;
using Velmora.Game.Clubs.Challenge.Flows;
using Velmora.Game.Economy.Rewards.Popup;
using Velmora.Game.Events;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Moments;
using EventsType = Velmora.Game.Economy.Rewards.IUniversalRewardPopupController.EventsType;

namespace Velmora.Game.Clubs.Challenge;

/// <summary>What the challenge of the clubs is among the live events.</summary>
public sealed class ClubChallengeProfile : EventProfile
{
    public override GameEventType type => GameEventType.ClubChallenge;

    public override GameFeatures feature => GameFeatures.CLUB_CHALLANGE;

    public override string unlockLevel => "clubChallange";

    public override string unlockFlag => "clubChallengeStatus";

    public override EventPlaces places { get; } = new() { refresh = 60, report = null, gift = null, screen = 70, reset = null };

    public override IReadOnlyList<EventFlowPlace> flows =>
    [
        flow<ClubChallengeClaimRewardFlowCondition, ClubChallengeClaimRewardFlow>() with { tested = 150 },
        flow<ClubChallengeLostFlowCondition, ClubChallengeLostFlow>() with { firstRoom = 100, afterLoss = 15, backAfterWin = 165 },
    ];

    public override IReadOnlyList<EventFlowPlace> testedAfterWin =>
        [flow<ClubChallengeClaimRewardFlowCondition, ClubChallengeClaimRewardFlow>()];

    public override IReadOnlyList<EventFlowPlace> testedAfterJoining =>
        [flow<ClubChallengeGroupIconJoinFlowCondition, ClubChallengeJoinFlow>()];

    public override bool isOfClubs => true;

    public override string? milestoneName => null;

    public override EventsType giver => EventsType.ClubChallange;

    public override GiftEntrance getGiftEntrance(bool isContribution, int place)
    {
        var trigger = isContribution ? "entryClubChallengeContribution" : "entryClubChallenge";
        return new(trigger, "entryClubChallenge", trigger);
    }
}
