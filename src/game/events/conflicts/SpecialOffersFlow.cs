using static Velmora.Game.Events.Conflicts.EventFlowTypes;

namespace Velmora.Game.Events.Conflicts;

/// <summary>A special offer, and what it waits for.</summary>
public sealed class SpecialOffersFlow : EventFlow
{
    public override IReadOnlyList<EventFlowTypes> waitEnqueueFlowsEnded =>
        [EarlyBirdEventStart, ClubQuestStart, ClubQuestLeaderboard, RateUs];

    public override void enqueueFlow(Action readyToStart) =>
        startAfter(readyToStart, FacebookLogin, EarlyBirdEventStart, ClubQuestStart, ClubQuestLeaderboard, RateUs);
}
