using Velmora.Game.Economy.Rewards;

namespace Velmora.Game.Economy.Payments;

/// <summary>
/// Pays what must be paid exactly once. A note names the debt, such as "kittyRise/17/3"; it reaches the save in the same
/// write as the reward, before the call returns, and what was noted is never paid again.
/// </summary>
public interface IRewardPayer
{
    /// <summary>False while the disk refuses the save: whoever would forget a debt for good must keep it then.</summary>
    bool isOnDisk { get; }

    bool isPaid(string note);

    /// <returns>False when it had been paid before.</returns>
    bool pay(string note, int rewardId, RewardTypes source);

    /// <inheritdoc cref="pay(string, int, RewardTypes)"/>
    bool pay(string note, RewardsConfig.RewardItem reward, RewardTypes source);

    /// <summary>For anything else: all that the action changes in the progress is written together with the note.</summary>
    /// <returns>False when it had been paid before; the action has not run then.</returns>
    bool pay(string note, Action grant);

    /// <summary>Drops the notes that begin so, for a tester who resets a feature.</summary>
    void forget(string notePrefix);
}
