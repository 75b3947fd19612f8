namespace Velmora.Game.Events.Conflicts;

/// <summary>The reward of a finished room, which waits for nothing.</summary>
public sealed class RoomCompleteFlow : EventFlow
{
    public override void enqueueFlow(Action readyToStart) => readyToStart();
}
