using Velmora.Game.Economy.Payments;
using Velmora.Game.Economy.Rewards;

namespace Velmora.Game.Events.Kitty;

/// <summary>Pays the gift of each platform once. The server goes on naming the last one, so the save has to know.</summary>
public sealed class KittyRiseGifts(IRewardPayer payer)
{
    private const string NOTES = "kittyRise/";

    /// <summary>How many platforms of a climb are paid, from the lowest.</summary>
    public int countPaid(int configVersion)
    {
        var count = 0;
        while (payer.isPaid(noteOf(configVersion, count + 1)))
            count++;
        return count;
    }

    public KittyRiseData withoutPaid(KittyRiseData data) =>
        data.hasReward() && countPaid(data.configVersion) >= data.platform ? data with { rewardToApply = 0 } : data;

    /// <summary>Pays every platform that is reached: a game that was killed after a win may have left one behind.</summary>
    /// <returns>The rewards that have been paid now, and only have to be shown.</returns>
    public List<int> pay(KittyRiseData data, RewardTypes source)
    {
        var paid = new List<int>();
        foreach (var (index, rewardId) in data.rewards.Take(data.platform).Index())
            if (payer.pay(noteOf(data.configVersion, index + 1), rewardId, source))
                paid.Add(rewardId);
        return paid;
    }

    /// <summary>Lets a tester who has reset the event be paid again.</summary>
    public void forget() => payer.forget(NOTES);

    private static string noteOf(int configVersion, int platform) => $"{NOTES}{configVersion}/{platform}";
}
