using Velmora.Game.Account.Progress;
using Velmora.Game.Economy.Rewards;

namespace Velmora.Game.Economy.Payments;

/// <inheritdoc cref="IPromisedRewards"/>
public sealed class PromisedRewards(IPlayerPersistenceManager progress, IRewardManager rewards) : IPromisedRewards
{
    private List<Prize> promised => progress.player.payments.promised;

    public void promise(Prize prize)
    {
        promised.Add(prize);
        progress.saveSoon();
    }

    public void handOver(Prize prize) => progress.saveTogether(() =>
    {
        promised.Remove(prize);
        rewards.applyReward(prize.rewardId, prize.source);
    });

    /// <summary>For the start, when nobody is left who would show them.</summary>
    public void handOverAll()
    {
        foreach (var prize in promised.ToArray())
            handOver(prize);
    }
}
