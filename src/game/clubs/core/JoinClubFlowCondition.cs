using Velmora.Game.App.Contexts;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Clubs.Core;

/// <summary>Holds for a player who could be in a club and isn't.</summary>
public sealed class JoinClubFlowCondition : IEventFlowCondition
{
    [InjectFromServiceLocator] private IFeatureStatusProvider _features = null!;
    [InjectFromServiceLocator] private IGroupMemberInfoProvider _member = null!;

    public bool isActive() => _features.isFeatureUnlocked(GameFeatures.GROUPS) && !_member.getGroupInfo().isGroupMember();
}
