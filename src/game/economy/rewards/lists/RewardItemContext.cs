using Velmora.Game.Ui.Binding;
using static Velmora.Game.Economy.Rewards.Lists.RewardContext;

namespace Velmora.Game.Economy.Rewards.Lists;

/// <summary>One entry of a reward: so many of one thing, or so many minutes of it.</summary>
public class RewardItemContext : DataContext
{
    public RewardItemContext()
    {
        rewardIcon = RewardIcon.Coins;
        count = 0;
        isFullLives = isFullText = isUnlimited = useUnlimitedPanel = isRegularReward = false;
        time = countText = prefixString = measureUnit = "";
    }

    public RewardIcon rewardIcon { get => getValue<RewardIcon>(); set => setValue(value); }

    /// <summary>The amount, or the minutes of an unlimited entry.</summary>
    public int count { get => getValue<int>(); set => setValue(value); }

    /// <summary>The amount as a plate shows it: "250" coins, "x2" hammers, "+5" moves.</summary>
    public string? countText { get => getValue<string>(); set => setValue(value); }

    public bool isFullLives { get => getValue<bool>(); set => setValue(value); }

    /// <summary>A word stands in place of the count.</summary>
    public bool isFullText { get => getValue<bool>(); set => setValue(value); }

    public bool isUnlimited { get => getValue<bool>(); set => setValue(value); }

    /// <summary>An unlimited booster, whose picture does not say so by itself.</summary>
    public bool useUnlimitedPanel { get => getValue<bool>(); set => setValue(value); }

    /// <summary>It is simply counted.</summary>
    public bool isRegularReward { get => getValue<bool>(); set => setValue(value); }

    public string? time { get => getValue<string>(); private set => setValue(value); }

    public string? prefixString { get => getValue<string>(); set => setValue(value); }

    public string? measureUnit { get => getValue<string>(); set => setValue(value); }

    public bool isCoins => rewardIcon == RewardIcon.Coins;

    public bool isCrystals => rewardIcon == RewardIcon.Crystals;

    public void setTime(int seconds, Func<int, string> formatFunction) => time = formatFunction(seconds);
}
