using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Cup.Flows;

/// <summary>Enters the player in the cup, and says how it works.</summary>
public sealed class DesignersCupMilestoneIntroFlow : AsyncEventFlow
{
    [InjectFromServiceLocator] private readonly IDesignersCupController _controller = null!;

    protected override Task run() => _controller.performIntroFlow();
}
