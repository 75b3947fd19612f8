using static Velmora.Game.Events.Conflicts.EventFlowTypes;

namespace Velmora.Game.Events.Conflicts;

/// <summary>The offer to sign in, and what it waits for.</summary>
public sealed class FacebookLoginFlow : EventFlow
{
    public override IReadOnlyList<EventFlowTypes> waitEnqueueFlowsEnded => [ClubQuestStart, EarlyBirdEventStart];

    public override void enqueueFlow(Action readyToStart) => readyToStart();
}
