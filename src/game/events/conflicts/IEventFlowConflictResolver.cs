namespace Velmora.Game.Events.Conflicts;

/// <summary>Keeps the popup sequences of the room from overlapping.</summary>
public interface IEventFlowConflictResolver
{
    /// <summary>Calls <paramref name="readyToStart"/>, which opens the sequence, at once or when those in its way have ended.</summary>
    void enqueueFlow(EventFlowTypes eventFlowType, Action readyToStart);

    void flowEnded(EventFlowTypes eventFlowType);

    bool isActiveFlow(EventFlowTypes flowType);
}
