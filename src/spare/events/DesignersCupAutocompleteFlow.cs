using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Cup;
using Velmora.Game.Events.Flows;

namespace Velmora.Spare.Events;

/// <summary>Ends the cup without showing anything. No place among the flows names it today.</summary>
public sealed class DesignersCupAutocompleteFlow : AsyncEventFlow
{
    [InjectFromServiceLocator] private readonly IDesignersCupController _controller = null!;

    protected override Task run() => _controller.performAutocompleteFlow();
}
