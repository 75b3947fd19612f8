namespace Velmora.Game.Events.Stars.Flows;

/// <summary>Says that the time is up, and leaves the event.</summary>
public sealed class StarsEventTimesUpFlow : StarsEventFlow
{
    protected override Task run() => _controller.performTimesUpFlow();
}
