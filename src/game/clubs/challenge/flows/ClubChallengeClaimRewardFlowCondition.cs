using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Clubs.Challenge.Flows;

/// <summary>Whether the challenge owes the player something.</summary>
public sealed class ClubChallengeClaimRewardFlowCondition : IEventFlowCondition
{
    [InjectFromServiceLocator] private readonly IClubChallengeDataHolder _dataHolder = null!;

    public bool isActive() => _dataHolder.getData() is { available: true, hasRewardToApply: true };
}
