using Velmora.Game.Account.Progress;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Engine;

namespace Velmora.Game.Economy.Rewards.Applicators;

/// <summary>Grants moves to the running level, or what they would have cost there when it was won, lost or left meanwhile.</summary>
public sealed class AdditionalMovesRewardApplicator(
    Func<ILevelController?> getLevel, IPlayerPersistenceManager progress, ICurrencyManager wallet) : IRewardApplicator
{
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
