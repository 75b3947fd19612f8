namespace Velmora.Game.Events.Flows;

/// <summary>A step that has nothing to do.</summary>
public sealed class EmptyFlow : IEventFlow
{
    public void execute(Action? next) => next?.Invoke();
}
