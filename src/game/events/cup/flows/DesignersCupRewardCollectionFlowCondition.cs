using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Cup.Flows;

/// <summary>Whether the player has won a gift in the cup.</summary>
public sealed class DesignersCupRewardCollectionFlowCondition : IEventFlowCondition
{
    [InjectFromServiceLocator] private readonly IDesignersCupDataHolder _designersCupDataHolder = null!;

    public bool isActive() => _designersCupDataHolder.getData().hasReward;
}
