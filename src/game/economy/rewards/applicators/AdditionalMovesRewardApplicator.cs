using Velmora.Game.Account.Progress;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Engine;

namespace Velmora.Game.Economy.Rewards.Applicators;

/// <summary>Grants moves to the running level, or what they would have cost there when it was won, lost or left meanwhile.</summary>
public sealed class AdditionalMovesRewardApplicator(
    Func<ILevelController?> getLevel, IPlayerPersistenceManager progress, ICurrencyManager wallet) : IRewardApplicator
{
    /// <summary>The reward, with crystals in the place of moves that no level takes now.</summary>
    public static RewardsConfig.RewardItem asPaid(RewardsConfig.RewardItem reward, ILevelController? level)
    {
        if (reward.additionalMoves <= 0 || level is { isUndecided: true })
            return reward;
        var paid = reward.copy();
        (paid.crystals, paid.additionalMoves) = (reward.crystals + PlayerEndGameBoosters.getPriceOfMoves(reward.additionalMoves), 0);
        return paid;
    }

    public void applyReward(RewardsConfig.RewardItem rewardItem)
    {
        if (rewardItem.additionalMoves <= 0)
            return;
        var price = PlayerEndGameBoosters.getPriceOfMoves(rewardItem.additionalMoves);
        if (getLevel() is not { isUndecided: true } level)
        {
            wallet.add(CurrencyTypes.CRYSTALS, price);
            return;
        }
        progress.player.stake.addMoves(price);
        level.levelHistory.addMoreMoves(rewardItem.additionalMoves);
    }
}
