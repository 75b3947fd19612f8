using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Economy.Rewards;

namespace Velmora.Game.Economy.Payments;

/// <inheritdoc cref="IPromisedRewards"/>
public sealed class PromisedRewards : IPromisedRewards
{
    private readonly IPlayerPersistenceManager _progress;
    private readonly IRewardManager _rewards;
    private readonly HashSet<Prize> _missing = [];

    public PromisedRewards(IPlayerPersistenceManager progress, IRewardManager rewards)
    {
        (_progress, _rewards) = (progress, rewards);
        // A frame later, when everybody who starts with the login listens.
        handOverAllSoon();
        progress.onSetPlayerData += _ => handOverAllSoon();
    }

    private List<Prize> promised => _progress.player.payments.promised;

    public void promise(Prize prize)
    {
        noteMissing(_progress.player.payments.promise(prize));
        _progress.saveSoon();
    }

    public void handOver(Prize prize)
    {
        // Whoever shows it need not know which of several equal ones it is.
        if (promised.Find(due => due == prize || due with { debt = null } == prize) is { } due && !noteMissing(due))
            _progress.saveTogether(() =>
            {
                promised.Remove(due);
                _progress.player.keepReceipt(PaymentsData.describe(due), () => give(due));
            });
    }

    /// <summary>For new configurations, which may bring what was missing.</summary>
    public void handOverMissing()
    {
        foreach (var prize in promised.FindAll(prize => _missing.Contains(prize) && _rewards.getRewardById(prize.rewardId) != null))
        {
            _missing.Remove(prize);
            handOver(prize);
        }
    }

    private void give(Prize prize)
    {
        if (prize.share is { } share && _rewards.getRewardById(prize.rewardId) is { } whole)
            _rewards.applyReward(whole.share(share), prize.source);
        else
            _rewards.applyReward(prize.rewardId, prize.source);
    }

    /// <returns>Whether there is no such reward. It stays promised until there is one.</returns>
    private bool noteMissing(Prize prize)
    {
        if (prize.rewardId <= 0 || _rewards.getRewardById(prize.rewardId) != null)
            return false;
        if (_missing.Add(prize))
            Log.error($"[{nameof(PromisedRewards)}] there is no reward {prize.rewardId}, which is due for {prize.source}: it is paid as soon as there is one");
        return true;
    }

    /// <summary>For progress that has just come from the disk or the server: nobody is left who would show them.</summary>
    private void handOverAllSoon() => World.current.delays.add(0, true, () =>
    {
        var due = promised.Count;
        foreach (var prize in promised.ToArray())
            handOver(prize);
        // Else another open window would show it as still to come.
        if (promised.Count < due)
            GameSession.Instance?.uploadUserData(static _ => { });
    });
}
