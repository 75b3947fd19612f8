using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Birdie.Flows;

/// <summary>Enters the player in the birdie bounty, and says how it works.</summary>
public sealed class BirdieBountyMilestoneIntroFlow : AsyncEventFlow
{
    [InjectFromServiceLocator] private readonly IBirdieBountyController _controller = null!;

    protected override Task run() => _controller.performIntroFlow();
}
