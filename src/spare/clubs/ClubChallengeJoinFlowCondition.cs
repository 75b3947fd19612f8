using Velmora.Game.Clubs.Challenge.Flows;
using Velmora.Game.Clubs.Core;
using Velmora.Game.Core.Registry;
using Velmora.Game.Ui.Binding;

namespace Velmora.Spare.Clubs;

/// <summary>
/// Whether there is a challenge to join, and the player has a club to do it with. No flow asks it today: they ask
/// <see cref="ClubChallengeGroupIconJoinFlowCondition"/>.
/// </summary>
public sealed class ClubChallengeJoinFlowCondition : ClubChallengeCondition
{
    [InjectFromServiceLocator] private readonly IModel _model = null!;

    public override bool isActive() => isOn && !isJoined && _model.groupsNavigation() is { hasJoinedToGroup: true };
}
