using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Cup.Flows;

/// <summary>Shows the final places, and the gift that the player has won.</summary>
public sealed class DesignersCupRewardCollectionFlow : AsyncEventFlow
{
    [InjectFromServiceLocator] private readonly IDesignersCupController _controller = null!;

    protected override Task run() => _controller.performRewardCollectionFlow();
}
