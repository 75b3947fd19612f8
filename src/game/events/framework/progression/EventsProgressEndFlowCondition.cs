using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Hub;

namespace Velmora.Game.Events.Framework.Progression;

/// <summary>Whether the icons have to be given back: also when the last event has ended since they were locked.</summary>
public sealed class EventsProgressEndFlowCondition(EventsProgressFlowCondition progressCondition) : IEventFlowCondition
{
    private readonly bool _isActive = progressCondition.isActive() || EventsHub.find() is { areIconsLocked: true };

    public bool isActive() => _isActive;
}
