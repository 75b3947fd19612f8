namespace Velmora.Game.Events.Flows;

/// <summary>One step of what happens around a live event.</summary>
public interface IEventFlow
{
    /// <summary>Calls <paramref name="next"/> once, when the step is done.</summary>
    void execute(Action next);
}
