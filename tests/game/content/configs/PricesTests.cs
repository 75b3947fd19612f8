using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Progress;
using Velmora.Game.Content.Configs;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Model;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Rooms;
using Velmora.Tools.Bot;
using Xunit;

namespace Velmora.Tests.Game.Content.Configs;

/// <summary>What someone can afford who never uses the store and wins no event.</summary>
public class PricesTests
{
    /// <summary>The bonuses that go off after an ordinary win, each of which pays.</summary>
    private const int BONUSES_OF_A_WIN = 5;

    /// <summary>What the careful bot collects on a bonus level.</summary>
    private const int CRYSTALS_OF_A_BONUS_LEVEL = 38;

    private static readonly List<RoomSource> _rooms = new RoomSources(AssetFolder.find()).rooms;
    private static readonly Road _road = new();
    private static readonly List<(int id, LevelVO level)> _levels = [.. _road.levels.Select(id => (id, LevelRun.readLevel(id)))];

    private readonly EconomyConfig _economy;
    private readonly RewardsConfig _rewards;
    private readonly OneShotLevelsConfig _oneShots;
    private readonly BonusLevelsConfig _bonusLevels;
    private readonly InitialInventoryConfig _start;

    public PricesTests()
    {
        using var world = new World();
        var configs = new EmbeddedConfigProvider();
        _economy = configs.getConfig<EconomyConfig>();
        _rewards = configs.getConfig<RewardsConfig>();
        _oneShots = configs.getConfig<OneShotLevelsConfig>();
        _bonusLevels = configs.getConfig<BonusLevelsConfig>();
        _start = configs.getConfig<InitialInventoryConfig>();
    }

    private static RoomSource porch => _rooms.Single(room => room.type == RoomType.INTRO_AREA);

    private static IEnumerable<RoomSource> fullRooms => _rooms.Where(room => room != porch);

    /// <summary>The level whose coins fill the last room.</summary>
    private int lastFurnished => levelThatPays(_rooms.SelectMany(room => room.boxes).Sum(priceOf));

    private IEnumerable<RewardsConfig.RewardItem> roomRewards => _rooms.Select(room => _rewards.getReward((int)room.card["rewardId"]!)!);

    [Fact]
    public void theFirstWinOpensTheSecondBox() => Assert.Equal(1, levelThatPays(porch.boxes.Take(2).Sum(priceOf)));

    [Fact]
    public void anyFirstRoomIsFullByLevelSixtyAndTheHouseLastsAsLongAsTheRoad()
    {
        foreach (var room in fullRooms.Where(static room => room.opensAfter == 0))
            Assert.InRange(levelThatPays(porch.boxes.Concat(room.boxes).Sum(priceOf)), 37, 60);
        var all = _road.levels.Count();
        Assert.True(lastFurnished >= all * 0.94 && lastFurnished <= all,
            $"All rooms are paid for by level {lastFurnished} of {all}; with too few levels, tools/check says how many to add.");
    }

    /// <summary>Boxes that were added since, which have higher numbers, are free for whoever had opened one before.</summary>
    [Theory]
    [InlineData("living_room", 360, 360, 340, 360, 340, 340, 340, 360, 280, 280)]
    [InlineData("kitchen", 360, 360, 360, 360, 340, 360, 360, 340, 340, 280)]
    [InlineData("bedroom", 360, 360, 340, 360, 360, 360, 360, 340, 340, 280)]
    [InlineData("conservatory", 360, 340, 360, 360, 360, 340, 340, 360, 340, 280)]
    [InlineData("stargazer_attic", 360, 360, 360, 340, 360, 340, 340, 340, 340, 280)]
    public void theRestOfABegunRoomNeverCostsMoreThanWhenItWasBegun(string name, params int[] former)
    {
        var room = _rooms.Single(room => room.name == name);
        var now = Enumerable.Range(1, former.Length).Select(number => priceOf(room.boxes.Single(box => box.id == $"box_{number}"))).ToList();
        for (var opened = 1; opened <= former.Length; opened++)
            Assert.InRange(now.Skip(opened).Sum(), 0, former.Skip(opened).Sum());
    }

    [Fact]
    public void rewardsPayForMostOfTheMovingFurniture()
    {
        // Later rewards find everything furnished.
        var last = lastFurnished;
        var chests = _levels.Where(one => one.id <= last).SelectMany(one => one.level.gameField!).SelectMany(cell => cell.modifiers ?? [])
            .Where(element => element.cellModifierType == CellModifierTypes.CHEST).Select(chest => (int)chest.chestRewardId!);
        var ofLevels = chests.Concat(_oneShots.levels.Where(level => level.level <= last).Select(level => level.rewardId))
            .Select(id => _rewards.getReward(id)!);
        var ofFavourites = _rooms.SelectMany(room => room.things)
            .Where(thing => thing.favourite).Select(_ => _rewards.getReward(_economy.rooms.favoriteItem.rewardIds[0])!);
        var credits = _start.animationCredits + roomRewards.Concat(ofLevels).Concat(ofFavourites).Sum(reward => reward.animationCredits);
        var prices = _rooms.SelectMany(room => room.variants)
            .Where(variant => variant.animated).Sum(variant => _economy.getVariativeItemPrice(variant.price).value);

        Assert.InRange((double)credits / prices, 0.6, 0.8);
    }

    [Fact]
    public void crystalsPayForMoreMovesAboutOnceInSevenLosses()
    {
        var levels = _levels.FindAll(one => one.id <= lastFurnished);
        var crystals = _start.crystals + roomRewards.Sum(reward => reward.crystals) + levels.Sum(one => crystalsOf(one.id, one.level));
        var packs = (double)crystals / _economy.getEndLevelBooster(EndGameBoosterTypes.MOVES).crystals;

        Assert.InRange(levels.Sum(one => lossesOn(one.id, one.level)) / packs, 6, 8);
    }

    private int priceOf(RoomSource.Box box) => box.holdsKeepsake ? 0 : _economy.getPriceForBox(box.price).value;

    /// <summary>The level after which the coins of wins alone reach a sum, with every one-shot level lost.</summary>
    private int levelThatPays(int sum)
    {
        var coins = _start.coins;
        foreach (var (id, level) in _levels.Where(one => !isOneShot(one.id)))
        {
            coins += _economy.getLevelCoinsReward(level.levelComplexity);
            if (coins >= sum)
                return id;
        }
        return int.MaxValue;
    }

    private int crystalsOf(int id, LevelVO level) => _bonusLevels.isBonusLevel(new LevelID(id, 0))
        ? _bonusLevels.getCrystalsReward() + CRYSTALS_OF_A_BONUS_LEVEL
        : _economy.getBaseGemAwardForLevelCompletion(level.levelComplexity)
            + BONUSES_OF_A_WIN * _economy.getGemAwardForBonusActivation(level.levelComplexity);

    /// <summary>The losses to be expected before the road goes on.</summary>
    private double lossesOn(int id, LevelVO level) =>
        _road.bandOf(id, level) is { } band ? (100.0 - band.aim) / (isOneShot(id) ? 100 : band.aim) : 0;

    private bool isOneShot(int id) => _oneShots.isOneShotLevel(new LevelID(id, 0));
}
