using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Events;
using Velmora.Rooms;

namespace Velmora.Tools.Life;

/// <summary>
/// What everything costs and brings, read from the files of the configurations. It knows nothing of the code with which the game
/// reads and pays them, so that it can't be wrong together with that.
/// </summary>
public sealed partial class PriceList
{
    private static readonly (string key, Good good)[] _contents =
    [
        ("coins", Good.Coins), ("crystals", Good.Crystals), ("helperTickets", Good.Tickets), ("bonusCredits", Good.BonusCredits),
        ("animationCredits", Good.AnimationCredits),
        ("preLevelBooster1", Good.Rockets), ("preLevelBooster2", Good.Bombs), ("preLevelBooster3", Good.Gliders),
        ("preLevelBooster4", Good.Rainbows),
        ("hammer", Good.Hammers), ("dice", Good.Gloves), ("train", Good.Trains), ("firework", Good.Fireworks),
    ];

    /// <summary>In minutes.</summary>
    private static readonly (string key, Good good)[] _times =
    [
        ("unlimitedLivesfor", Good.UnlimitedLives), ("unlimitedBooster1", Good.UnlimitedRockets),
        ("unlimitedBooster2", Good.UnlimitedGliders),
        ("unlimitedBooster3", Good.UnlimitedBombs), ("unlimitedBooster4", Good.UnlimitedRainbows),
    ];

    private static readonly Dictionary<Good, string> _packs = new()
    {
        [Good.Rockets] = "preLevelBoosters.rocket", [Good.Bombs] = "preLevelBoosters.bomb",
        [Good.Gliders] = "preLevelBoosters.doubleGlider",
        [Good.Rainbows] = "preLevelBoosters.rainbow", [Good.Hammers] = "levelBoosters.hammer", [Good.Gloves] = "levelBoosters.dice",
        [Good.Trains] = "levelBoosters.train", [Good.Fireworks] = "levelBoosters.firework",
    };

    private readonly string _folder = Path.Combine(AssetFolder.find().assets, "Data");
    private readonly Dictionary<int, JToken> _rewards;
    private readonly Dictionary<RewardTypes, HashSet<int>> _prizes;
    private readonly JObject _economy;
    private readonly JObject _bonusLevels;
    private readonly JObject _oneShotLevels;

    public PriceList()
    {
        _rewards = config("generatedRewards")["rewards"]!.ToDictionary(static reward => (int)reward["id"]!);
        (_economy, _bonusLevels, _oneShotLevels) = (config("economy"), config("bonusLevels"), config("oneShotLevels"));
        rooms = new RoomSources(AssetFolder.find()).rooms;
        _prizes = new()
        {
            [RewardTypes.DAILY_LUCK] = idsIn(read("Server/dailyLuck")),
            [RewardTypes.PURCHASE] = [.. idsIn(config("shop")), .. idsIn(config("offers"))],
            [RewardTypes.ROOM_COMPLETE] = [.. rooms.SelectMany(static room => idsIn(room.card))],
            [RewardTypes.FAVORITE_ITEM] = idsIn(_economy.SelectToken("rooms.favoriteItem")!),
            [RewardTypes.ANIMATED_ITEM] =
                [.. ((JObject)_economy.SelectToken("rooms.animatedItemRewards")!).Properties().Select(static one => (int)one.Value)],
            [RewardTypes.LEVEL_REWARD] = idsIn(config("levelsComplete")),
            [RewardTypes.ONE_SHOT_LEVEL] = idsIn(_oneShotLevels),
            [RewardTypes.EARLY_BIRD] = idsIn(config("earlyBird")),
            [RewardTypes.TIME_LIMITED_GENERATOR] = idsIn(config("generator")),
            [RewardTypes.FACEBOOK_LOGIN] = idsIn(_economy["social"]!),
            [RewardTypes.STARS_EVENT_FOR_BEGINERS] = idsIn(read("Server/Events/StarsEventForBegginers")),
        };
        // The plan of an event bears the name of its prizes' source.
        foreach (var plan in Directory.GetFiles(Path.Combine(_folder, "Server", "Events"), "*.json")
            .Select(static file => Path.GetFileNameWithoutExtension(file)))
            if (Enum.TryParse<RewardTypes>(wordStart().Replace(plan, "_"), ignoreCase: true, out var source)
                && idsIn(read("Server/Events/" + plan)) is { Count: > 0 } ids)
                _prizes.Add(source, ids);
        secondsPerLife = (int)config("general")["lifeRegenerateInterval"]!;
        clubPrice = (int)config("groups")["creationCoinsCost"]!;
        livesPrice = (int)_economy["livesBooster"]!;
        fullPiggyBank = (int)config("piggyBank")["limit"]!;
    }

    public List<RoomSource> rooms { get; }

    public int secondsPerLife { get; }

    public int livesPrice { get; }

    public int clubPrice { get; }

    /// <summary>What whoever pays for the piggy bank gets at least.</summary>
    public int fullPiggyBank { get; }

    /// <summary>Whether a source may give that reward. Gifts may hold any.</summary>
    public bool isPrizeOf(RewardTypes source, int rewardId) => !_prizes.TryGetValue(source, out var ids) || ids.Contains(rewardId);

    /// <summary>What a reward holds. The times are in seconds.</summary>
    /// <param name="parts">Among how many claims it is divided, but for its boosters and times.</param>
    public Deed reward(int id, RewardTypes source, int parts = 1)
    {
        if (!_rewards.TryGetValue(id, out var reward))
            return new Deed($"reward {id} of {source}, which isn't in the configuration");
        var deed = new Deed($"\"{reward["name"]}\" (reward {id}) of {source}")
        {
            fillsLives = (bool?)reward["restoreLives"] == true || reward["unlimitedLivesfor"] != null
        };
        foreach (var (key, good) in _contents)
            deed.with(good, numberOf(reward, key) / (good <= Good.AnimationCredits ? parts : 1));
        foreach (var (key, good) in _times)
            deed.with(good, numberOf(reward, key) * 60);
        return reward["multiplyCurrencyMode"] is { } mode ? deed.with(Good.DoubleCoins, numberOf(mode, "enableFor") * 60) : deed;
    }

    /// <summary>A share of an island quest's treasure. Among how many winners it was divided, only the server knows.</summary>
    public Deed island(int crystals)
    {
        var plan = read("Server/Events/IslandQuest");
        var (treasure, travellers) = ((int)plan["rules"]!["treasure"]!, (int)plan["heatSize"]!);
        return new Deed("a share of the island's treasure").with(Good.Gliders, (int)plan["rules"]!["gliders"]!)
            .with(Good.Rockets, (int)plan["rules"]!["rockets"]!)
            .with(Good.Crystals, Enumerable.Range(1, travellers).Any(winners => treasure / winners == crystals)
                ? crystals
                : treasure / travellers);
    }

    /// <summary>In how many claims a generator hands its reward over.</summary>
    public int partsOf(int rewardId) =>
        (int?)config("generator")["generators"]!.FirstOrDefault(one => (int)one["rewardId"]! == rewardId)?["rewardsLimit"] ?? 1;

    /// <summary>A pack of one booster.</summary>
    public Deed pack(Good booster)
    {
        var pack = _economy.SelectToken(_packs[booster])!;
        return new Deed($"a pack of {booster}").with(booster, numberOf(pack, "amount")).with(Good.Crystals, -numberOf(pack, "crystals"));
    }

    /// <summary>The pack of moves that is offered when that many have been bought in a level.</summary>
    public Deed moves(int bought) =>
        new Deed($"pack {bought + 1} of moves").with(Good.Crystals,
            -numberOf(_economy.SelectToken($"endLevelBoosters.booster{bought + 1}")!, "crystals"));

    /// <summary>What the moves of a reward would cost, which it pays out where no level can take them.</summary>
    public int priceOfMoves(int rewardId) => _rewards.TryGetValue(rewardId, out var reward)
        ? numberOf(reward, "additionalMoves") * (int)_economy.SelectToken("endLevelBoosters.booster1.crystals")!
            / (int)_economy.SelectToken("endLevelBoosters.booster1.moves")!
        : 0;

    /// <summary>A box, or a moving variant of a thing.</summary>
    /// <param name="thing">As <see cref="Belongings"/> names it.</param>
    public Deed? furniture(string thing)
    {
        if (thing.Split(": ") is not [var place, var name] || rooms.Find(room => place == $"room {room.id}") is not { } room)
            return null;
        if (room.boxes.Find(box => box.id == name) is { } box)
            return new Deed($"{name} of {place}").with(Good.Coins, -priceOf(box));
        if (name.Split(' ') is ["variant", var number, "of", var id] && room.things.First(one => one.id == id) is var bought)
            return new Deed($"{name} in {place}").with(Good.AnimationCredits, -priceOf(bought.variants[int.Parse(number)]));
        return null;
    }

    /// <summary>In coins.</summary>
    public int priceOf(RoomSource.Box box) => box.holdsKeepsake
        ? 0
        : numberOf(_economy.SelectToken("rooms.boxPrices.prices")!, $"{(int)box.price}");

    /// <summary>In animation credits.</summary>
    public int priceOf(RoomSource.Variant variant) =>
        numberOf(_economy.SelectToken("rooms.varItemPricesInAC.prices")!, $"{(int)variant.price}");

    /// <summary>The win of a level, without what its field and its bonuses bring.</summary>
    /// <param name="level">The player's next level then.</param>
    /// <param name="specialLevel">The level for a keepsake that was won instead of it, or 0.</param>
    public Deed win(int level, int specialLevel)
    {
        var won = specialLevel != 0 ? specialLevel : level;
        var coins = difficultyOf(won) switch { 2 => "hardReward", 3 => "superHardReward", _ => "reward" };
        var deed = new Deed($"the win of level {won}") { isWin = true }.with(Good.BonusCredits,
            (int)_economy["levelCompleteStoryRoomCredits"]![coins]!);
        if (specialLevel == 0)
            deed.with(Good.Coins, (int)_economy["levelCompleteCoins"]![coins]!);
        return deed.with(Good.Crystals, isBonusLevel(won)
            ? (int)_bonusLevels["constants"]!["crystal"]!
            : (int)crystalsOf(won)["levelReward"]!)
            .with(Good.PiggyBank, (specialLevel == 0 ? level + 1 : level) > (int)config("featureUnlock")["piggyBank"]! + 1
                ? (int)config("piggyBank")["bonusPerLevel"]!
                : 0)
            .with(Good.Promises, isOneShotLevel(won) ? 1 : 0);
    }

    /// <summary>For each bonus that goes off after the win of that level.</summary>
    public int crystalsForBonus(int level) => (int)crystalsOf(level)["bonusActivation"]!;

    /// <summary>What the win of a level counts in an event.</summary>
    public int scoreOf(GameEventType type, int level) => type != GameEventType.DesignersCup ? 1
        : (int)read("Server/Events/DesignersCup")["rules"]!["cups"]![difficultyOf(level)]!;

    /// <summary>Whether each crystal that is collected on that level's field is one for the player.</summary>
    public bool isBonusLevel(int level) => _bonusLevels["levels"]!.Any(one => (int)one["level"]! == level);

    public bool isOneShotLevel(int level) => _oneShotLevels["levels"]!.Any(one => (int)one["level"]! == level);

    private int difficultyOf(int level) => (int?)read($"Levels/{level}").SelectToken("data.levelComplexity") ?? 0;

    private JToken crystalsOf(int level) =>
        _economy["levelCompleteGems" + difficultyOf(level) switch { 2 => "Hard", 3 => "SuperHard", _ => "Normal" }]!;

    /// <summary>0 where there is none.</summary>
    private static int numberOf(JToken token, string key) => (int?)token[key] ?? 0;

    /// <summary>All rewards that are named in it.</summary>
    private static HashSet<int> idsIn(JToken token) =>
        [.. ((JContainer)token).DescendantsAndSelf().OfType<JProperty>().Where(static one => nameOfReward().IsMatch(one.Name))
            .SelectMany(static one => one.Value is JArray list ? list : (IEnumerable<JToken>)[one.Value])
            .Where(static one => one.Type == JTokenType.Integer).Select(static one => (int)one)];

    [GeneratedRegex("(?<=[a-z])(?=[A-Z])")]
    private static partial Regex wordStart();

    [GeneratedRegex("[rR]eward(Ids?|s)?$|^contributorBonus$")]
    private static partial Regex nameOfReward();

    private JObject config(string name) => read("Configs/" + name);

    private JObject read(string name) => JObject.Parse(File.ReadAllText(Path.Combine(_folder, name + ".json")));
}
