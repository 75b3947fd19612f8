using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Economy.Rewards;

namespace Velmora.Game.Economy.Payments;

/// <inheritdoc cref="IPromisedRewards"/>
public sealed class PromisedRewards : IPromisedRewards
{
    private readonly IPlayerPersistenceManager _progress;
    private readonly IRewardManager _rewards;
    private readonly List<Prize> _missing = [];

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
        if (prize.rewardId > 0 && _rewards.getRewardById(prize.rewardId) == null)
        {
            Log.error($"[{nameof(PromisedRewards)}] there is no reward {prize.rewardId}, which is due for {prize.source}: it is paid as soon as there is one");
            _missing.Add(prize);
        }
        promised.Add(prize);
        _progress.saveSoon();
    }

    public void handOver(Prize prize)
    {
        if (promised.Contains(prize))
            _progress.saveTogether(() =>
            {
                promised.Remove(prize);
                _progress.player.keepReceipt(PaymentsData.describe(prize), () => give(prize));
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
        if (prize.share is not { } share)
            _rewards.applyReward(prize.rewardId, prize.source);
        else if (_rewards.getRewardById(prize.rewardId) is { } whole)
            _rewards.applyReward(whole.share(share), prize.source);
        else
            promise(prize);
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
