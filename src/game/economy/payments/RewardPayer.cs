using Velmora.Game.Account.Progress;
using Velmora.Game.Economy.Rewards;

namespace Velmora.Game.Economy.Payments;

/// <inheritdoc cref="IRewardPayer"/>
public sealed class RewardPayer(IPlayerPersistenceManager progress, IRewardManager rewards) : IRewardPayer
{
    /// <summary>Months of play: far longer than any server or store goes on naming a debt.</summary>
    public const int MOST_NOTES = 2000;

    private DelayedCall? _report;

    /// <summary>Raised in the frame after something was paid.</summary>
    public event Action? onPaid;

    public bool isOnDisk => !progress.hasSaveFailed;

    private List<string> paid => progress.player.payments.paid;

    public bool isPaid(string note) => paid.Contains(note);

    public bool pay(string note, int rewardId, RewardTypes source) => pay(note, () => rewards.applyReward(rewardId, source));

    public bool pay(string note, RewardsConfig.RewardItem reward, RewardTypes source) =>
        pay(note, () => rewards.applyReward(reward, source));

    public bool pay(string note, Action grant)
    {
        ArgumentException.ThrowIfNullOrEmpty(note);
        if (isPaid(note))
            return false;
        progress.saveTogether(() =>
        {
            var (payments, before) = (progress.player.payments, progress.player.currencies.createCopy());
            payments.note(note);
            progress.player.keepReceipt(note, grant);
            // Found out here, so that nobody who takes something from the player can forget to say so.
            if (progress.player.currencies.findLoss(before) is { } cost)
                payments.costs[note] = cost;
        });
        _report?.cancel();
        _report = World.current.delays.add(0, true, () => onPaid?.Invoke());
        return true;
    }

    public void forget(string notePrefix) =>
        progress.saveTogether(() => paid.RemoveAll(note => note.StartsWith(notePrefix, StringComparison.Ordinal)));
}
