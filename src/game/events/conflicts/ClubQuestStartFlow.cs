using static Velmora.Game.Events.Conflicts.EventFlowTypes;

namespace Velmora.Game.Events.Conflicts;

/// <summary>The start of a club quest, and what it waits for.</summary>
public sealed class ClubQuestStartFlow : EventFlow
{
    public override IReadOnlyList<EventFlowTypes> waitEnqueueFlowsEnded => [SpecialOffers, EarlyBirdEventStart, FacebookLogin];

    public override void enqueueFlow(Action readyToStart) => startAfter(readyToStart, EarlyBirdEventStart, FacebookLogin, SpecialOffers);
}
