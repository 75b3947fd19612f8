using static Velmora.Game.Events.Conflicts.EventFlowTypes;

namespace Velmora.Game.Events.Conflicts;

/// <summary>The board of a club quest, and what it waits for.</summary>
public sealed class ClubQuestLeaderboardFlow : EventFlow
{
    public override IReadOnlyList<EventFlowTypes> waitEnqueueFlowsEnded => [SpecialOffers];

    public override void enqueueFlow(Action readyToStart) => startAfter(readyToStart, SpecialOffers);
}
