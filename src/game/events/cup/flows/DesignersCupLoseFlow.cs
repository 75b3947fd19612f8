/*
 * Hands the lose step to the controller; the base class moves the sequence on even if that fails.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Cup.Flows;

/// <summary>Shows how the cup has ended.</summary>
public sealed class DesignersCupLoseFlow : AsyncEventFlow
{
    [InjectFromServiceLocator] private readonly IDesignersCupController _controller = null!;

    protected override Task run() => _controller.performLoseFlow();
}
