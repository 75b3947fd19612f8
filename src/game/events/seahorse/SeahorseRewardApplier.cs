/*
 * Pays a prize before the race is completed; a reward id of 0 or less pays nothing.
 */
using Velmora.Game.Events.Framework;

namespace Velmora.Game.Events.Seahorse;

/// <inheritdoc/>
public sealed class SeahorseRewardApplier(EventClaims claims) : ISeahorseRewardApplier
{
    public void applyReward(int rewardId, int raceId)
    {
        if (rewardId > 0)
            claims.payAhead(raceId, rewardId);
    }
}
