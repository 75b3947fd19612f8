using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Game.Account.Progress;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Json;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Match3.Boosters;
using Xunit;

namespace Velmora.Tests.Game.Account.Progress;

public sealed class PlayerDataTests : IDisposable
{
    private readonly World _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void aNewProgressIsWrittenWithTheKeysThatServerAndFilesKnow()
    {
        var json = JObject.Parse(JsonMapper.write(new PlayerData()));

        Assert.StartsWith(
            "name avatarId version sessionEndTime uploadDataTime currentLevel levelVersion levelToStartIncrease levelsIncreaseVal "
            + "currentLevelNumber specialLevel weeklyLevels weeklyLevelsTs pn idfv installerPackage RateUs Leaderboard StarsEvent "
            + "ClubQuest ClubChallenge Offers DesignersCup KittyRiseData BirdieBounty TermsAndConditions SeahorseRaceUserData "
            + "settings PreGameBoosters InGameBoosters unlimBoostersTs1 unlimBoostersTs2 unlimBoostersTs3 unlimBoostersTs4 LivesData "
            + "Currencies RoomsSave LevelRewardsHistory Payments PiggyBankData CurrencyMultiplierData BonusAvailableData events clock "
            + "serverClock deviceClock LevelStake hasName",
            string.Join(" ", json.Properties().Select(property => property.Name)));
        Assert.Equal("{}", json["RateUs"]!.ToString());
        Assert.Equal((JTokenType.Null, false), (json["pn"]!.Type, (bool)json["hasName"]!));
        Assert.Equal((int.MaxValue, -1), ((int)json["Leaderboard"]!["leaderboardPosition"]!, (int)json["events"]!["seed"]!));
        Assert.Equal(["music", "sfx", "language", "rtba"], ((JObject)json["settings"]!).Properties().Select(property => property.Name));
        Assert.Equal("""["csi","type","id","subId","bseInformationPopupSeen","leaderBoardWasOpen","lastScore","completed","introShownOnId","introShownOnSubId","introMode"]""",
            JsonMapper.write(((JObject)json["StarsEvent"]!).Properties().Select(property => property.Name)));
    }

    [Fact]
    public void missingKeysKeepTheirDefaultsAndOldNamesAreStillRead()
    {
        var empty = JsonMapper.read<PlayerData>("{}");
        Assert.Equal((1, 5, 0), (empty.currentLevel, empty.livesData.lives, empty.rooms.currentRoomId));
        Assert.Equal(4, empty.inGameBoosters.getBoosters(false).Count);

        var old = JsonMapper.read<PlayerData>("""
            {"LivesData":{"timestamp":3},"Leaderboard":{"leaderboardId":2},
             "PreGameBoosters":{"boosters":[{"type":2,"count":7}]},"InGameBoosters":{"inGameBoosters":[{"type":0,"count":4}]},
             "RoomsSave":{"rooms":{"3":{"number":3,"isFullyOpen":true,"openItems":{"sofa":2},"isOpenedFirstTime":true,"ds":true}}}}
            """);
        Assert.Equal((0, 3), (old.livesData.lives, old.livesData.timestamp));
        Assert.Equal(int.MaxValue, old.leaderboardData.leaderboardPosition);
        Assert.Equal((7, 4), (old.preGameBoosters.getCount(2, true), old.inGameBoosters.getCount(0, true)));
        var room = old.rooms.rooms[3];
        Assert.Equal((3, true, 2, true, true),
            (room.roomId, room.isFullyOpen, room.openItems!["sofa"], room.isOpenedFirstTime, room.dialogsShown));

        var written = JObject.Parse(JsonMapper.write(old))["RoomsSave"]!["rooms"]!["3"]!;
        Assert.Equal("i fo oi bi sisd vi ft fi ba tb ds inProgress dialogsShown",
            string.Join(" ", ((JObject)written).Properties().Select(property => property.Name)));
    }

    /// <summary>A new record of the progress says that it keeps what it doesn't know, or is named here by its first member.</summary>
    [Fact]
    public void eachRecordKeepsWhatOnlyANewerVersionKnows()
    {
        var json = JObject.Parse(JsonMapper.write(PlayerDataFields.createFull()));
        var records = json.DescendantsAndSelf().OfType<JObject>().Where(static record => !isTable(record)).ToList();
        foreach (var record in records)
            record["future"] = new JArray(1, "two");
        var kept = JObject.Parse(JsonMapper.write(JsonMapper.read<PlayerData>(json.ToString()).createCopy()));
        Assert.InRange(records.Count, 30, 100);
        Assert.Equal("", string.Join(", ",
            records.Where(record => kept.SelectToken(record.Path)?["future"]?.Count() != 2).Select(static record => record.Path)));

        static bool isTable(JObject record) => record.Count == 1 && record.Properties().First().Name is "0" or "text" or "NONE";
    }

    [Theory]
    [InlineData(7, 500, 8, 9, 3)]
    [InlineData(8, 100, 6, 2, 4)]
    public void aNewPlayerGetsTheRewardOrElseTheAmounts(int rewardId, int coins, int tickets, int gloves, int gliders)
    {
        var configs = new ConfigProvider();
        configs.setConfig(new InitialInventoryConfig
        {
            name = ConfigNames.getConfigNameByClass<InitialInventoryConfig>(), rewardId = rewardId, coins = 100, helperTickets = 6,
            dice = 2, doubleGlider = 4,
        });
        configs.setConfig(new RewardsConfig
        {
            name = ConfigNames.getConfigNameByClass<RewardsConfig>(),
            rewards = [new RewardsConfig.RewardItem { id = 7, coins = 500, tickets = 8, dice = 9, preLevelBooster3 = 3 }],
        });

        var player = new PlayerData(configs);
        var copy = player.createCopy();
        copy.currencies.coins++;

        Assert.Equal((coins, tickets), (player.currencies.coins, player.currencies.tickets));
        Assert.Equal(gloves, copy.inGameBoosters.getOverallCountByType((int)InGameBoosterTypes.GLOVE));
        Assert.Equal(gliders, copy.preGameBoosters.getOverallCountByType((int)PreGameBoosterTypes.TWO_GLIDERS));
    }

    [Fact]
    public void droppedRoomsBeginAtTheFirstOneAgain()
    {
        var progress = new PlayerPersistenceManager("Player.enc", null, null);
        progress.setInitialData();
        progress.player.rooms.addRoom(3);
        (progress.player.rooms.currentRoomId, progress.player.currentLevel) = (3, 40);
        progress.dropMeta();
        Assert.Equal((0, 0, 40), (progress.player.rooms.rooms.Count, progress.player.rooms.currentRoomId, progress.player.currentLevel));
    }

    [Fact]
    public void whatWasPutIntoALevelAndNotPlayedWithIsBackWhereverTheProgressIsRead()
    {
        var player = new PlayerData { currentLevel = 9, levelToStartIncrease = 10, levelsIncreaseVal = 100 };
        player.preGameBoosters.setCount((int)PreGameBoosterTypes.BOMB, 1);
        (player.stake.crystals, player.stake.isTryOver) = (200, true);
        player.stake.freeBoosters.AddRange([PreGameBoosterTypes.BOMB, PreGameBoosterTypes.RAINBOW]);
        player.stake.paidBoosters.Add(PreGameBoosterTypes.BOMB);

        var found = player.createCopy();

        Assert.Equal((200, 110, 10, true),
            (found.currencies.crystals - player.currencies.crystals, found.currentLevel, found.levelNumber, found.stake.isEmpty()));
        Assert.Equal((2, 1, 1), (found.preGameBoosters.getCount((int)PreGameBoosterTypes.BOMB, true),
            found.preGameBoosters.getCount((int)PreGameBoosterTypes.BOMB, false),
            found.preGameBoosters.getCount((int)PreGameBoosterTypes.RAINBOW, true)));
        // So nobody is asked which of the two counts.
        Assert.True(new PlayerDataComparer().compare(player, found));
    }

    /// <summary>A new field is compared, or named here.</summary>
    [Fact]
    public void theComparerForgetsNoField()
    {
        string[] ignored =
        [
            "version", "sessionEndTime", "uploadDataTime", "clock", "serverClock", "deviceClock", "origins", "unseenTime", "pn", "idfv",
            "levelVersion", "currentLevelNumber", "weeklyLevels", "weeklyLevelsTs", "levelRewardsHistory",
            "settings.language", "settings.rtba", "livesData.timestamp", "payments.paid", "payments.claims",
            "payments.costs", "payments.receipts", "seahorseData",
            "birdieBountyData.prevPosition", "birdieBountyData.currentPosition", "birdieBountyData.configVersion",
            "rooms.rooms.roomId", "rooms.rooms.specialItemsWon", "rooms.rooms.viewedItems", "rooms.rooms.isOpenedFirstTime",
            "rooms.rooms.favoriteItems", "rooms.rooms.boxAmount", "rooms.rooms.totalBoxAmount",
        ];
        var comparer = new PlayerDataComparer();
        Assert.True(comparer.compare(PlayerDataFields.createFull(), PlayerDataFields.createFull()));
        var fields = PlayerDataFields.findChanges(PlayerDataFields.createFull()).Select(static field => field.name).ToList();
        var forgotten = fields.Where((name, index) =>
        {
            var changed = PlayerDataFields.createFull();
            PlayerDataFields.findChanges(changed).ElementAt(index).change();
            return comparer.compare(PlayerDataFields.createFull(), changed);
        });
        if (string.Join(", ",
            forgotten.Where(name => !Array.Exists(ignored, part => (name + ".").StartsWith(part + ".")))) is { Length: > 0 } names)
            Assert.Fail("The comparer forgets " + names);
    }

    [Fact]
    public void theComparerSeesWhatSynchronisationCaresAbout()
    {
        var comparer = new PlayerDataComparer();
        Action<PlayerData>[] changes =
        [
            player => player.currentLevel++, player => player.currencies.coins++, player => player.livesData.lives--,
            player => player.preGameBoosters.addBoostersByType(2, 1, true), player => player.inGameBoosters.addBoostersByType(0, 1, false),
            player => player.rooms.currentRoomId = 5, player => player.rooms.addRoom(1), player => player.settings.music = false,
            player => player.currencyMultiplierData.timerEndTs[Velmora.Game.Economy.CurrencyTypes.COINS] = 5,
            player => player.termsAndConditions.accepted = true, player => player.starsEventData.lastScore = 4,
            player => player.eventsData.update(3, []), player => player.rateUsData.rateUsValue = RateUsData.RateValue.HighRating,
            player => player.livesData = null!,
        ];
        foreach (var change in changes)
        {
            PlayerData one = new(), other = new();
            Assert.True(comparer.compare(one, other));
            change(one);
            Assert.False(comparer.compare(one, other));
            change(other);
            Assert.True(comparer.compare(one, other));
        }

        PlayerData first = new(), second = new();
        first.rooms.addRoom(1).openItems!["sofa"] = 1;
        second.rooms.addRoom(1).openItems!["sofa"] = 1;
        second.rooms.rooms[1].openItems!["lamp"] = 2;
        Assert.True(comparer.compare(first, second));
        Assert.False(comparer.compare(second, first));
        Assert.False(comparer.compare(null, first));
    }
}
