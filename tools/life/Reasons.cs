using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Levels;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Multiplier;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View;

namespace Velmora.Tools.Life;

/// <summary>Explains what has changed within one frame by what else has changed in the save with it.</summary>
/// <param name="fresh">What belongs to the player since then.</param>
/// <param name="known">The reasons that have paid before.</param>
public sealed class Reasons(Holdings before, Holdings after, List<string> fresh, List<Movement> movements, List<GivenReward> rewards, IReadOnlySet<string> known)
{
    /// <summary>Begins the reason of a furnished room.</summary>
    public const string ROOM = "furnished room ";

    /// <summary>What the bonuses of a win and the crystals of a field bring at most at one blow.</summary>
    private const int MOST_CRYSTALS_OF_A_FIELD = 150;

    private static readonly CurrencyTypes[] _currencies = Enum.GetValues<CurrencyTypes>();

    private bool hasWon => after.level > before.level;

    /// <summary>A lost one-shot level is left behind too.</summary>
    private bool isOneShot => get<IConfigProvider>().getConfig<OneShotLevelsConfig>().isOneShotLevel(new LevelID(before.level, 0));

    private static bool isInLevel => World.current.find<LevelView>() != null;

    /// <summary>Whether such a reward is promised first, and handed over later.</summary>
    public static bool isPromised(RewardTypes source) => source is RewardTypes.ONE_SHOT_LEVEL or RewardTypes.CHEST;

    /// <summary>One name for each reason that can pay only once in a life. What has no reason is told to <paramref name="complain"/>.</summary>
    public List<string> find(Action<string> complain)
    {
        var found = fresh.FindAll(static thing => thing.StartsWith("note ") || thing.StartsWith("ladder "));
        if (hasWon)
            found.Add($"level {before.level}");
        foreach (var reward in rewards)
            if (reward.source == RewardTypes.ROOM_COMPLETE)
                found.Add(ROOM + (1 + known.Concat(found).Count(static reason => reason.StartsWith(ROOM))));
            else if (reward.source == RewardTypes.FACEBOOK_LOGIN)
                found.Add("first sign-in");
        foreach (var currency in _currencies)
        {
            var gained = movements.Where(one => one.currency == currency && one.amount > 0).Sum(static one => one.amount);
            if (gained > 0 && gained > dueOf(currency))
                complain($"{gained} {currency} were paid where {dueOf(currency)} were due");
            else if (hasWon && !isOneShot && currency == CurrencyTypes.COINS && gained < coinsOfWin(currency))
                complain($"The win of level {before.level} has paid {gained} coins");
        }
        foreach (var spent in movements.Where(static one => one.amount < 0))
            if (!hasBought(spent.currency))
                complain($"{-spent.amount} {spent.currency} were taken for nothing");
        foreach (var reward in rewards.GroupBy(static one => one))
            if (reward.Count() > countReceipts(reward.Key.source))
                complain($"Reward {reward.Key.id} of {reward.Key.source} was given {reward.Count()} times for {countReceipts(reward.Key.source)} reasons");
        return found;
    }

    private static T get<T>() => GameSession.getServiceLocator().getService<T>();

    /// <summary>The most that this frame may pay.</summary>
    private int dueOf(CurrencyTypes currency)
    {
        var mode = get<ICurrencyMultiplierModeEnabler>().getMultiplier(currency);
        var due = rewards.Sum(reward => get<IRewardManager>().getRewardById(reward.id) is { } item
            ? (int)MathF.Ceiling(item.getCurrency(currency) * Math.Max(1, reward.multiplier) * mode)
            : int.MaxValue / 100);
        if (hasWon)
            due += (int)(coinsOfWin(currency) * mode);
        if (currency == CurrencyTypes.CRYSTALS && (hasWon || isInLevel))
            due += (int)(MOST_CRYSTALS_OF_A_FIELD * mode);
        // The piggy bank and the gifts in the inbox hold any amount, and each leaves a note.
        return rewards.Count == 0 && countNotes() > 0 ? int.MaxValue : due;
    }

    private static int coinsOfWin(CurrencyTypes currency)
    {
        var level = get<ILevelInfoProvider>().previousLevel;
        var economy = get<IConfigProvider>().getConfig<EconomyConfig>();
        return currency switch
        {
            CurrencyTypes.COINS => economy.getLevelCoinsReward(level?.levelComplexity ?? LevelComplexity.NORMAL),
            CurrencyTypes.BONUS_CREDITS => economy.levelCompleteStoryRoomCredits.superHardReward,
            _ => 0,
        };
    }

    private bool hasBought(CurrencyTypes currency) => currency switch
    {
        CurrencyTypes.CRYSTALS => after.boosters > before.boosters || after.lives > before.lives || after.moves > before.moves || countNotes() > 0,
        _ => fresh.Exists(static thing => thing.StartsWith("room ")),
    };

    private int countReceipts(RewardTypes source) => source switch
    {
        RewardTypes.ROOM_COMPLETE or RewardTypes.FACEBOOK_LOGIN => 1,
        RewardTypes.FAVORITE_ITEM or RewardTypes.ANIMATED_ITEM => fresh.Count(static thing => thing.StartsWith("room ")),
        RewardTypes.LEVEL_REWARD => fresh.Count(static thing => thing.StartsWith("ladder ")),
        _ when isPromised(source) => before.promises - after.promises,
        _ => countNotes(),
    };

    private int countNotes() => fresh.Count(static thing => thing.StartsWith("note "));
}
