/*
 * Makes the lose flow due while the held cup is over but still available, reading the data anew at
 * each call.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Cup.Flows;

/// <summary>Whether the cup's time is up.</summary>
public sealed class DesignersCupLoseFlowCondition : IEventFlowCondition
{
    [InjectFromServiceLocator] private readonly IDesignersCupDataHolder _designersCupDataHolder = null!;

    public bool isActive() => _designersCupDataHolder.getData() is { eventIsOver: true, available: true };
}
