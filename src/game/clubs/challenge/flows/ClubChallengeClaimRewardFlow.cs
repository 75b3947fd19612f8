using Velmora.Game.Clubs.Challenge.Rewards;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Clubs.Challenge.Flows;

/// <summary>Claims what the challenge owes at this moment, which may be nothing any more.</summary>
public sealed class ClubChallengeClaimRewardFlow : IEventFlow
{
    [InjectFromServiceLocator] private readonly IClubChallengeDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] private readonly IClubChallengeRewardClaimerLogic _claimer = null!;

    public void execute(Action next)
    {
        if (_dataHolder.getData() is { hasRewardToApply: true, rewardToApply: { } owed })
            _claimer.claim(next, owed.rewardId, owed.contributorBonus);
        else
            next();
    }
}
