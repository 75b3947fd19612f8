using Newtonsoft.Json;
using Velmora.Game.Content.Configs;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Model;
using Velmora.Game.Rooms.Scene.Items;

namespace Velmora.Game.Economy;

/// <summary>What things cost and what a won level pays.</summary>
[Config(ConfigNames.ECONOMY_CONFIG)]
public sealed class EconomyConfig : BaseConfig
{
    public Dictionary<string, LevelBooster> levelBoosters = [];
    public Dictionary<string, PreLevelBooster> preLevelBoosters = [];
    public Dictionary<string, EndLevelBooster> endLevelBoosters = [];
    public LevelComplete levelCompleteGemsNormal = new();
    public LevelComplete levelCompleteGemsHard = new();
    public LevelComplete levelCompleteGemsSuperHard = new();
    public LevelCompleteCoins levelCompleteCoins = new();
    public LevelCompleteStoryRoomCredits levelCompleteStoryRoomCredits = new();

    /// <summary>The crystals for a full set of lives.</summary>
    public int livesBooster;

    public Rooms rooms = new();
    public int rateGameRewardId;
    public Social social = new();

    /// <summary>The pack in which an in-level booster is sold.</summary>
    public LevelBooster getLevelBooster(InGameBoosterTypes type) =>
        find(levelBoosters, nameof(levelBoosters), ingameBoosterToKey(type));

    /// <summary>The pack in which a pre-level booster is sold.</summary>
    public PreLevelBooster getPreLevelBooster(PreGameBoosterTypes type) =>
        find(preLevelBoosters, nameof(preLevelBoosters), pregameBoosterToKey(type));

    /// <summary>The pack of moves offered at a certain failure.</summary>
    public EndLevelBooster getEndLevelBooster(EndGameBoosterTypes type) =>
        find(endLevelBoosters, nameof(endLevelBoosters), endgameBoosterToKey(type));

    /// <summary>The price of opening a box in a room.</summary>
    public CurrencyItem getPriceForBox(RoomItemSubType itemSubType) =>
        itemSubType == RoomItemSubType.NONE
            ? default
            : new CurrencyItem(CurrencyTypes.COINS, priceOf(rooms.boxPrices.prices, (int)itemSubType, itemSubType));

    /// <summary>The price of another look of a piece of furniture.</summary>
    public CurrencyItem getVariativeItemPrice(VariativeItemPrice price) =>
        new(CurrencyTypes.ANIMATION_CREDITS, price == VariativeItemPrice.FREE
            ? 0
            : priceOf(rooms.varItemPricesInAC.prices, (int)price, price));

    /// <summary>The coins for a won level.</summary>
    public int getLevelCoinsReward(LevelComplexity complexity) => complexity switch
    {
        LevelComplexity.EASY or LevelComplexity.NORMAL => levelCompleteCoins.reward,
        LevelComplexity.HARD => levelCompleteCoins.hardReward,
        LevelComplexity.TOO_HARD => levelCompleteCoins.superHardReward,
        _ => 0,
    };

    /// <summary>The crystals for one bonus that goes off.</summary>
    public int getGemAwardForBonusActivation(LevelComplexity complexity) => getGemAwardForComplexity(complexity).bonusActivation;

    /// <summary>The crystals for a won level, before any bonus.</summary>
    public int getBaseGemAwardForLevelCompletion(LevelComplexity complexity) => getGemAwardForComplexity(complexity).levelReward;

    private LevelComplete getGemAwardForComplexity(LevelComplexity complexity) => complexity switch
    {
        LevelComplexity.EASY or LevelComplexity.NORMAL => levelCompleteGemsNormal,
        LevelComplexity.HARD => levelCompleteGemsHard,
        LevelComplexity.TOO_HARD => levelCompleteGemsSuperHard,
        _ => throw new NotImplementedException("No gem award for the level complexity " + complexity),
    };

    private static string ingameBoosterToKey(InGameBoosterTypes type) => type switch
    {
        InGameBoosterTypes.HAMMER => InGameBoosterKeys.HAMMER,
        InGameBoosterTypes.GLOVE => InGameBoosterKeys.DICE,
        InGameBoosterTypes.TRAIN => InGameBoosterKeys.TRAIN,
        InGameBoosterTypes.FIREWORKS => InGameBoosterKeys.FIREWORK,
        _ => unknownKey("[EconomyConfig] Unknown ingame booster type : " + type),
    };

    private static string pregameBoosterToKey(PreGameBoosterTypes type) => type switch
    {
        PreGameBoosterTypes.ROCKET => PreGameBoosterKeys.ROCKET,
        PreGameBoosterTypes.BOMB => PreGameBoosterKeys.BOMB,
        PreGameBoosterTypes.TWO_GLIDERS => PreGameBoosterKeys.DOUBLE_GLIDER,
        PreGameBoosterTypes.RAINBOW => PreGameBoosterKeys.RAINBOW,
        _ => unknownKey("[EconomyConfig] Unknown pregame booster type : " + type),
    };

    private static string endgameBoosterToKey(EndGameBoosterTypes type) => type switch
    {
        EndGameBoosterTypes.MOVES => EndGameBoosterKeys.EndGameBooster1,
        EndGameBoosterTypes.MOVES_PLUS_ROCKET => EndGameBoosterKeys.EndGameBooster2,
        EndGameBoosterTypes.MOVES_PLUS_BOMB => EndGameBoosterKeys.EndGameBooster3,
        EndGameBoosterTypes.MOVES_PLUS_RAINBOW_AND_GLIDER => EndGameBoosterKeys.EndGameBooster4,
        EndGameBoosterTypes.MOVES_PLUS_BONUSES => EndGameBoosterKeys.EndGameBooster5,
        EndGameBoosterTypes.LOT_MOVES_PLUS_BONUSES => EndGameBoosterKeys.EndGameBooster6,
        _ => unknownKey("[EconomyConfig] Unknown endgame booster type : " + type),
    };

    private static string unknownKey(string message)
    {
        Log.error(message);
        return "";
    }

    private static T find<T>(Dictionary<string, T> boosters, string mapName, string key) where T : new()
    {
        if (boosters.TryGetValue(key, out var booster))
            return booster;
        Log.error($"[EconomyConfig] key : {key} is not present in {mapName}");
        return new T();
    }

    private static int priceOf(Dictionary<int, int> prices, int key, Enum name)
    {
        if (prices.TryGetValue(key, out var price))
            return price;
        Log.error("[EconomyConfig] unknown item subtype :" + name);
        return 0;
    }

    public static class InGameBoosterKeys
    {
        public const string HAMMER = "hammer";
        public const string DICE = "dice";
        public const string TRAIN = "train";
        public const string FIREWORK = "firework";
    }

    public static class PreGameBoosterKeys
    {
        public const string ROCKET = "rocket";
        public const string BOMB = "bomb";
        public const string DOUBLE_GLIDER = "doubleGlider";
        public const string RAINBOW = "rainbow";
    }

    public static class EndGameBoosterKeys
    {
        public const string EndGameBooster1 = "booster1";
        public const string EndGameBooster2 = "booster2";
        public const string EndGameBooster3 = "booster3";
        public const string EndGameBooster4 = "booster4";
        public const string EndGameBooster5 = "booster5";
        public const string EndGameBooster6 = "booster6";
    }

    /// <summary>A pack of one in-level booster and its price in crystals.</summary>
    public sealed class LevelBooster
    {
        public int amount;
        public int crystals;

        [JsonIgnore] public int price => crystals;
    }

    /// <summary>A pack of one pre-level booster and its price in crystals.</summary>
    public sealed class PreLevelBooster
    {
        public int amount;
        public int crystals;

        [JsonIgnore] public int price => crystals;
    }

    /// <summary>Moves and bonus pieces for a level that has run out of moves, and their price.</summary>
    public sealed class EndLevelBooster
    {
        public int moves;
        public int coins;
        public int crystals;
        public int rocket;
        public int glider;
        public int bomb;
        public int rainbow;
    }

    /// <summary>The crystals of a won level.</summary>
    public sealed class LevelComplete
    {
        public int levelReward;
        public int bonusActivation;
    }

    /// <summary>An amount by difficulty.</summary>
    public class LevelCompleteCoins
    {
        public int reward;
        public int hardReward;
        public int superHardReward;
    }

    /// <summary>The bonus credits of a won level.</summary>
    public sealed class LevelCompleteStoryRoomCredits : LevelCompleteCoins;

    public sealed class Social
    {
        public int facebookLogInReward;
    }

    /// <summary>What rooms cost and give.</summary>
    public sealed class Rooms
    {
        public FavoriteItem favoriteItem = new();
        public BoxPrices boxPrices = new();
        public BoxPrices boxPricesInTickets = new();
        public VariativeItemPrices varItemPricesInAC = new();
        public Dictionary<int, int> animatedItemRewards = [];
    }

    public sealed class FavoriteItem
    {
        public List<int> rewardIds = [];
    }

    public sealed class BoxPrices
    {
        public Dictionary<int, int> prices = [];
    }

    public sealed class VariativeItemPrices
    {
        public Dictionary<int, int> prices = [];
    }
}
