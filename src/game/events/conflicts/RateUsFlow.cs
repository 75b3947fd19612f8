using static Velmora.Game.Events.Conflicts.EventFlowTypes;

namespace Velmora.Game.Events.Conflicts;

/// <summary>The request for a rating, and what it waits for.</summary>
public sealed class RateUsFlow : EventFlow
{
    public override IReadOnlyList<EventFlowTypes> waitEnqueueFlowsEnded => [SpecialOffers];

    public override void enqueueFlow(Action readyToStart) =>
        startAfter(readyToStart, ClubQuestLeaderboard, EventFlowTypes.RoomCompleteFlow, FacebookLogin, SpecialOffers,
            ClubQuestStart, EarlyBirdEventStart);
}
