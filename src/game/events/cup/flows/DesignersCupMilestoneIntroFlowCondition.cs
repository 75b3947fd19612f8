using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Cup.Flows;

/// <summary>Whether a gift waits in a cup whose intro the player has not seen.</summary>
public sealed class DesignersCupMilestoneIntroFlowCondition(DesignersCupRewardCollectionFlowCondition rewardCollection)
    : IEventFlowCondition
{
    [InjectFromServiceLocator] private readonly IDesignersCupController _controller = null!;

    public bool isActive() => !_controller.isIntroShown() && rewardCollection.isActive();
}
