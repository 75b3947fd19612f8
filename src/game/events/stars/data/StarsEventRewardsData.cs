using Velmora.Game.Economy.Rewards;

namespace Velmora.Game.Events.Stars.Data;

/// <summary>What the board has shown the player to have won.</summary>
public sealed class StarsEventRewardsData(StarsEventData data, Func<int> getLeaderboardPosition)
{
    public int rewardId => data.getRewardId();

    /// <summary>From 1.</summary>
    public int positionInLeaderboard => getLeaderboardPosition();

    public int bonusRewardId => data.getBonusRewardId();

    public bool hasRewardToApply() => data.hasRewardToApply();

    public bool hasBonusReward() => bonusRewardId > 0;

    public UniversalRewardRewardType getIconId() =>
        data.response.data.rewardsToApply.FirstOrDefault()?.iconId ?? UniversalRewardRewardType.REWARD_BOX_AZURE;
}
