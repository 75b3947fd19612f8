using static Velmora.Game.Events.Conflicts.EventFlowTypes;

namespace Velmora.Game.Events.Conflicts;

/// <summary>The start of the birdie bounty, and what it waits for.</summary>
public sealed class EarlyBirdEventStartFlow : EventFlow
{
    public override IReadOnlyList<EventFlowTypes> waitEnqueueFlowsEnded => [SpecialOffers, ClubQuestStart, FacebookLogin];

    public override void enqueueFlow(Action readyToStart) =>
        startAfter(readyToStart, ClubQuestLeaderboard, EventFlowTypes.RoomCompleteFlow, FacebookLogin, SpecialOffers);
}
