namespace Velmora.Game.Events.Flows;

/// <summary>A flow and its condition. Both are made anew for each use, so that they see the game as it is then.</summary>
public readonly record struct FlowEntry(Func<IEventFlowCondition> condition, Func<IEventFlow> flow)
{
    /// <summary>Asks a new condition. One that fails is logged and counts as not due.</summary>
    /// <param name="asker">Under whose name the answer goes into the log, if it does.</param>
    public bool isDue(string? asker = null)
    {
        try
        {
            var made = condition();
            var isActive = made.isActive();
            if (asker != null)
                Log.info($"[{asker}] {made.GetType().Name} is {isActive}");
            return isActive;
        }
        catch (Exception error)
        {
            Log.exception(error, "the condition of an event flow");
            return false;
        }
    }

    /// <summary>A new flow; an empty one, and a line in the log, where it can't be made.</summary>
    public IEventFlow createFlow()
    {
        try
        {
            return flow();
        }
        catch (Exception error)
        {
            Log.exception(error, "making an event flow");
            return new EmptyFlow();
        }
    }
}
