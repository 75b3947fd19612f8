using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Birdie.Flows;

/// <summary>Whether a reward waits in a birdie bounty whose intro the player has not seen.</summary>
public sealed class BirdieBountyIntroFlowCondition(BirdieBountyRewardFlowCondition reward) : IEventFlowCondition
{
    [InjectFromServiceLocator] private readonly IBirdieBountyController _controller = null!;

    public bool isActive() => !_controller.isIntroShown() && reward.isActive();
}
