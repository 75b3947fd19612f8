using Velmora.Game.Match3.Engine;

namespace Velmora.Game.Economy.Rewards.Applicators;

/// <summary>Grants moves to the running level.</summary>
public sealed class AdditionalMovesRewardApplicator(Func<ILevelController?> getLevel) : IRewardApplicator
{
    public void applyReward(RewardsConfig.RewardItem rewardItem)
    {
        if (rewardItem.additionalMoves <= 0)
            return;
        if (getLevel() is { } level)
            level.levelHistory.addMoreMoves(rewardItem.additionalMoves);
        else
            Log.warning($"[{nameof(AdditionalMovesRewardApplicator)}] no level runs: the moves of reward {rewardItem.id} are left out");
    }
}
