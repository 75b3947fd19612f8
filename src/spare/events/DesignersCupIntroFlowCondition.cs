using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Cup;
using Velmora.Game.Events.Flows;

namespace Velmora.Spare.Events;

/// <summary>Whether a cup runs whose intro the player has not seen. No place among the flows names it today.</summary>
public sealed class DesignersCupIntroFlowCondition : IEventFlowCondition
{
    [InjectFromServiceLocator] private readonly IDesignersCupController _controller = null!;
    [InjectFromServiceLocator] private readonly IDesignersCupDataHolder _designersCupDataHolder = null!;

    public bool isActive() => !_controller.isIntroShown() && _designersCupDataHolder.getData() is { available: true, completed: false };
}
