using Velmora.Game.Core.Time;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Economy.Rewards.Lists;

/// <summary>A reward as a list for screens, with an entry for each kind of thing that it holds.</summary>
public sealed class RewardContext : DataContext
{
    private readonly RewardContextType _type;

    public RewardContext(RewardsConfig.RewardItem rewardItem, RewardContextType rewType, int countMultiplier = 1)
    {
        _type = rewType;
        var times = Math.Max(0, countMultiplier);
        add(RewardIcon.Coins, rewardItem.coins, times);
        add(RewardIcon.Crystals, rewardItem.crystals, times);
        add(RewardIcon.BonusCredits, rewardItem.bonusCredits, times);
        add(RewardIcon.AnimationCredits, rewardItem.animationCredits, times);
        add(RewardIcon.DoubleGliders, rewardItem.preLevelBooster3, times);
        add(RewardIcon.Rocket, rewardItem.preLevelBooster1, times);
        add(RewardIcon.Bomb, rewardItem.preLevelBooster2, times);
        add(RewardIcon.Rainbow, rewardItem.preLevelBooster4, times);
        add(RewardIcon.Dice, rewardItem.dice, times);
        add(RewardIcon.Hammer, rewardItem.hammer, times);
        add(RewardIcon.Firework, rewardItem.firework, times);
        add(RewardIcon.Train, rewardItem.train, times);
        add(RewardIcon.RestoreLives, rewardItem.restoreLives ? 1 : 0, 1);
        addUnlimited(RewardIcon.UnlimitedLivesFor, rewardItem.unlimitedLivesfor);
        addUnlimited(RewardIcon.Bomb, rewardItem.unlimitedBomb);
        addUnlimited(RewardIcon.DoubleGliders, rewardItem.unlimitedGlider);
        addUnlimited(RewardIcon.Rainbow, rewardItem.unlimitedRainbow);
        addUnlimited(RewardIcon.Rocket, rewardItem.unlimitedRocket);
        addUnlimited(RewardIcon.DoubleCoins, rewardItem.minutesOfDoubleCoins);
        add(RewardIcon.Tickets, rewardItem.tickets, times);
        add(RewardIcon.Generator, rewardItem.generator ? 1 : 0, 1);
        add(RewardIcon.AdditionalMoves, rewardItem.additionalMoves, 1);
        registerContext(nameof(rewardItems), rewardItems);
    }

    /// <summary>The screen that the list is for.</summary>
    public enum RewardContextType
    {
        Shop = 0,
        LevelReward = 1,
        ActivityReward = 2,
        AdminGroupReward = 3,
        UniversalAnimatedReward = 4,
        DailyLuck = 5,
        FacebookConnect = 6,
    }

    /// <summary>The kind of an entry.</summary>
    public enum RewardIcon
    {
        DoubleGliders = 0,
        Rocket = 1,
        Bomb = 2,
        Rainbow = 3,
        Dice = 4,
        Hammer = 5,
        Firework = 6,
        Train = 7,
        Coins = 8,
        RestoreLives = 9,
        UnlimitedLivesFor = 10,
        Crystals = 11,
        UnlimitedBoostersFor = 12,
        Tickets = 13,
        Generator = 14,
        BonusCredits = 15,
        AnimationCredits = 16,
        AdditionalMoves = 17,

        /// <summary>Coins count double for a time.</summary>
        DoubleCoins = 18,
    }

    /// <summary>The entries that fly to the same place.</summary>
    public enum RewardType
    {
        Coins = 0,
        Crystals = 1,
        LivesRestore = 2,
        LivesUnlimited = 3,
        Boosters = 4,
        BonusCredits = 5,
        AnimationCredits = 6,
        AdditionalMoves = 7,
        Tickets = 8,
    }

    public DataListContext rewardItems { get; } = new();

    /// <summary>The items of the list, in its order.</summary>
    public IEnumerable<RewardItemContext> entries => rewardItems.List.Cast<RewardItemContext>();

    private void add(RewardIcon icon, int amount, int times)
    {
        if (amount <= 0)
            return;
        var entry = create(icon, amount * times);
        entry.isFullLives = entry.isFullText = icon == RewardIcon.RestoreLives;
        entry.isRegularReward = !entry.isFullLives;
        entry.countText = getSign(icon) + entry.count;
    }

    private static string getSign(RewardIcon icon) => icon switch
    {
        RewardIcon.Coins or RewardIcon.Crystals or RewardIcon.Tickets or RewardIcon.BonusCredits or RewardIcon.AnimationCredits => "",
        RewardIcon.AdditionalMoves => "+",
        _ => "x",
    };

    private void addUnlimited(RewardIcon icon, int minutes)
    {
        if (minutes <= 0)
            return;
        var entry = create(icon, minutes);
        entry.isUnlimited = true;
        entry.useUnlimitedPanel = icon is not (RewardIcon.UnlimitedLivesFor or RewardIcon.DoubleCoins);
        entry.setTime(minutes * 60, TimeUtils.formatHHhMMm);
    }

    private RewardItemContext create(RewardIcon icon, int count)
    {
        var entry = RewardItemContextFactory.create(_type);
        entry.rewardIcon = icon;
        entry.count = count;
        rewardItems.Add(entry);
        return entry;
    }

    /// <summary>Makes entries that can fly for the screens from which they do.</summary>
    public static class RewardItemContextFactory
    {
        public static RewardItemContext create(RewardContextType type) =>
            type is RewardContextType.UniversalAnimatedReward or RewardContextType.DailyLuck or RewardContextType.FacebookConnect
                ? new AnimatedRewardItemContext()
                : new RewardItemContext();
    }
}
