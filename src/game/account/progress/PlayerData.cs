using System.Runtime.Serialization;
using Newtonsoft.Json;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Json;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Rooms.Scene.Data;

namespace Velmora.Game.Account.Progress;

/// <summary>
/// The player's whole progress. The same record is what the save files hold and what the server keeps, so its keys are
/// never renamed.
/// </summary>
[KeepsUnknown]
public sealed class PlayerData
{
    private const int STARTING_LIVES = 5;

    public string? name = "";
    public int avatarId;
    public int version;
    public int sessionEndTime;

    /// <summary>When this progress was last asked to go to the server, in Unix seconds.</summary>
    public int uploadDataTime;

    /// <summary>The id of the level to play next.</summary>
    public int currentLevel = 1;

    public int levelVersion;

    /// <summary>The level id from which a block of ids is skipped, and the size of that block.</summary>
    public int levelToStartIncrease;

    public int levelsIncreaseVal;
    public int currentLevelNumber;
    public int specialLevel;
    public int weeklyLevels;

    /// <summary>The end of the week in which levels are counted, in Unix seconds.</summary>
    public int weeklyLevelsTs;

    public bool? pn;
    public string? idfv;
    [OmitNull] public string installerPackage = "";
    [OmitNull, JsonProperty("RateUs")] public RateUsData rateUsData = new();
    [OmitNull, JsonProperty("Leaderboard")] public LeaderboardData leaderboardData = new();
    [OmitNull, JsonProperty("StarsEvent")] public StarsEventPersistenceData starsEventData = new();
    [OmitNull, JsonProperty("ClubQuest")] public ClubQuestPersistenceData clubQuestData = new();
    [OmitNull, JsonProperty("ClubChallenge")] public ClubChallengePersistenceData clubChallengeData = new();
    [OmitNull, JsonProperty("Offers")] public OffersData offers = new();
    [OmitNull, JsonProperty("DesignersCup")] public DesignersCupSaveData designersCup = new();
    [OmitNull, JsonProperty("KittyRiseData")] public KittyRiseSaveData kittyRiseSaveData = new();
    [OmitNull, JsonProperty("BirdieBounty")] public BirdieBountyPersistenceData birdieBountyData = new();
    [OmitNull, JsonProperty("TermsAndConditions")] public TermsAndConditionsData termsAndConditions = new();
    [OmitNull, JsonProperty("SeahorseRaceUserData")] public SeahorseUserData seahorseData = new();
    public PlayerSettingsData settings = new();
    [JsonProperty("PreGameBoosters")] public PlayerPreGameBoosters preGameBoosters;
    [JsonProperty("InGameBoosters")] public PlayerInGameBoosters inGameBoosters;

    /// <summary>Until when a booster is not used up, in Unix seconds. The numbers in the keys are not those of the types.</summary>
    [JsonProperty("unlimBoostersTs1")] public int unlimitedRocketTimestamp;

    [JsonProperty("unlimBoostersTs2")] public int unlimitedGliderTimestamp;
    [JsonProperty("unlimBoostersTs3")] public int unlimitedBombTimestamp;
    [JsonProperty("unlimBoostersTs4")] public int unlimitedRainbowTimestamp;
    [OmitNull, JsonProperty("LivesData", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public LivesData livesData = new() { lives = STARTING_LIVES };
    [JsonProperty("Currencies")] public CurrencyContainer currencies;
    [JsonProperty("RoomsSave")] public RoomsSave rooms = new();

    /// <summary>The levels whose reward has been granted.</summary>
    [JsonProperty("LevelRewardsHistory")] public Dictionary<int, bool> levelRewardsHistory = [];

    [OmitNull, JsonProperty("Payments")] public PaymentsData payments = new();
    [OmitNull, JsonProperty("PiggyBankData")] public PiggyBankData piggyBankData = new();
    [OmitNull, JsonProperty("CurrencyMultiplierData")] public CurrencyMultiplierData currencyMultiplierData = new();
    [OmitNull, JsonProperty("BonusAvailableData")] public BonusAvailableData bonusAvailableData = new();
    [OmitNull, JsonProperty("events")] public EventPersistenceData eventsData = new();

    /// <summary>What it last had in common with each server, the one that was met last at the end. Older versions keep it elsewhere.</summary>
    [OmitNull] public List<ProgressOrigin>? origins;

    /// <summary>The latest moment that this progress has seen, in Unix seconds.</summary>
    public int clock;

    /// <summary>
    /// The latest moment that a server has told, in Unix seconds. Who plays without one, or with an older version, leaves it behind.
    /// </summary>
    public int serverClock;

    /// <summary>What the device's clock said at that moment.</summary>
    public int deviceClock;

    /// <summary>What the last pause between two sittings took of the player's free times. A wrong clock may have made it up.</summary>
    [OmitNull] public UnseenTime? unseenTime;

    [OmitNull, JsonProperty("LevelStake")] public LevelStake stake = new();

    /// <summary>A new player's progress, with what the configurations give to a new player.</summary>
    public PlayerData(IConfigProvider? configProvider)
    {
        var inventory = InitialInventory.find(configProvider);
        var boosterConfigs = inventory == null ? null : configProvider;
        preGameBoosters = new PlayerPreGameBoosters(boosterConfigs);
        inGameBoosters = new PlayerInGameBoosters(boosterConfigs);
        currencies = inventory?.createWallet() ?? new CurrencyContainer();
        setupDefaultRoomData(configProvider);
    }

    /// <summary>The progress into which a stored one is read.</summary>
    [JsonConstructor]
    public PlayerData() : this(null)
    {
    }

    public bool hasName => !string.IsNullOrEmpty(name);

    /// <summary>The number of the current level as players see it.</summary>
    [JsonIgnore]
    public int levelNumber => currentLevel < levelToStartIncrease ? currentLevel : currentLevel - levelsIncreaseVal;

    /// <summary>The id of the level that follows. From a certain one on, the sequence skips a block.</summary>
    [JsonIgnore]
    public int nextLevel => currentLevel + 1 == levelToStartIncrease ? currentLevel + 1 + levelsIncreaseVal : currentLevel + 1;

    /// <summary>Forgets all rooms and starts in the first one.</summary>
    public void setupDefaultRoomData(IConfigProvider? configProvider)
    {
        rooms = new RoomsSave();
        if (configProvider?.hasConfig(ConfigNames.getConfigNameByClass<RoomsConfig>()) != true)
            return;
        var config = configProvider.getConfig<RoomsConfig>();
        if (config.rooms.Any())
            rooms.currentRoomId = config.getIntroAreaRoomId();
    }

    /// <summary>Replaces the ends of all that the player has for a time, each of which has a name.</summary>
    public void changeEnds(Func<string, int, int> change)
    {
        livesData.unlimitedModeEndTimeStamp = change("lives", livesData.unlimitedModeEndTimeStamp);
        unlimitedRocketTimestamp = change("rocket", unlimitedRocketTimestamp);
        unlimitedGliderTimestamp = change("glider", unlimitedGliderTimestamp);
        unlimitedBombTimestamp = change("bomb", unlimitedBombTimestamp);
        unlimitedRainbowTimestamp = change("rainbow", unlimitedRainbowTimestamp);
        foreach (var (currency, end) in currencyMultiplierData.timerEndTs.ToArray())
            currencyMultiplierData.timerEndTs[currency] = change(currency.ToString(), end);
    }

    public void resetRateUsData() => rateUsData = new RateUsData();

    /// <summary>Gives the boosters back that were put into a level and not played with.</summary>
    public void returnStakedBoosters()
    {
        foreach (var type in stake.freeBoosters)
            preGameBoosters.addBoostersByType((int)type, 1, true);
        foreach (var type in stake.paidBoosters)
            preGameBoosters.addBoostersByType((int)type, 1, false);
        stake.freeBoosters.Clear();
        stake.paidBoosters.Clear();
    }

    [OnDeserialized]
    private void leaveLevel(StreamingContext context)
    {
        if (stake.isEmpty())
            return;
        returnStakedBoosters();
        currencies.crystals += stake.crystals;
        if (stake.isTryOver)
            currentLevel = nextLevel;
        stake.clear();
    }
}
