using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Json;
using Velmora.Game.Core.Timers;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Match3.Fill.Algorithm;
using Velmora.Game.Match3.Fill.Budget;
using Velmora.Game.Match3.Targets;
using Velmora.Game.Net.Screens;
using Velmora.Game.Net.Transport;
using Velmora.Game.Tracking;
using Velmora.Game.Tracking.Events;
using Velmora.Game.Tracking.State;
using Velmora.Game.Tracking.Triggers;
using Xunit;
using Report = Velmora.Game.Tracking.Tracking;

namespace Velmora.Tests.Game.Tracking;

public sealed class TrackingStateTests : IDisposable
{
    private readonly World _world = new();
    private readonly TrackingContainer _state = new();

    public TrackingStateTests()
    {
        GameSession.enableUnitTests();
        _state.isLevelStarted = () => _state.levelData.levelStarted;
        report(Report.LEVEL_LOAD, 7);
        report(Report.LEVEL_MOVES_PARSED, 20);
        report(Report.LEVEL_START);
    }

    public void Dispose() => _world.Dispose();

    [Fact]
    public void anAttemptKeepsItsCheckpointsAndOffersThroughTheFile()
    {
        report(Report.TARGET_1_PERCENTAGE_CHANGED, 0.125f);
        report(Report.MOVES_COUNTER_CHANGED, 15);
        report(Report.TARGET_1_PERCENTAGE_CHANGED, 0.6f);
        report(Report.MOVES_COUNTER_CHANGED, 10);
        report(Report.CRYSTALS_CHANGED, 100);
        report(Report.PREFAIL_POPUP_SHOWN, 90);
        report(Report.PREFAIL_POPUP_SHOWN, 90);
        report(Report.MOVES_BOOSTER);
        report(Report.PREFAIL_POPUP_SHOWN, 130);
        report(Report.BOOST_USE_2);
        report(Report.BOOST_USE_2);
        _state.update(12.5f);
        report(Report.LEVEL_INTERRUPED, 10);

        var level = JsonMapper.read<TrackingContainer>(JsonMapper.write(_state)).levelData;
        var ended = (LevelEvent)new LevelEvent(1, level).FillEvent(level.getCurrentLevelData(), 0)!;
        Assert.Equal([0.12f, 0.6f, 0], ended.targetsProgression.Values.Select(static checkpoint => checkpoint.target1Percentage));
        Assert.Equal([10, -30], ended.preFailCurrencyState);
        Assert.Equal([0, 1, 0, 0], ended.boosters);
        Assert.Equal((7, 12d, 1, 10), (ended.index, ended.playTime, ended.movesBooster, ended.movesLeft));
    }

    [Fact]
    public void eachValueOfAnAttemptIsToldUnderItsOwnName()
    {
        report(Report.LEVEL_VERSION_CHANGED, 3);
        report(Report.LEVEL_START_TARGETS, new Dictionary<int, Target>
        {
            [0] = new() { type = Target.Types.COLLECT, collectGoal = Target.CollectTypes.CRYSTAL, countOnStart = 31 },
            [1] = new() { type = Target.Types.COLLECT, collectGoal = Target.CollectTypes.BOMB, countOnStart = 32 },
            [2] = new() { type = Target.Types.REMOVE, removeGoal = Target.RemoveTypes.CAT, countOnStart = 33 },
        });
        (Report, object)[] goals =
        [
            (Report.TARGET1_COUNTER, 21), (Report.TARGET2_COUNTER, 22), (Report.TARGET3_COUNTER, 23),
            (Report.TARGET_1_PERCENTAGE_CHANGED, 51f), (Report.TARGET_2_PERCENTAGE_CHANGED, 52f), (Report.TARGET_3_PERCENTAGE_CHANGED, 53f),
        ];
        foreach (var (type, value) in goals)
            report(type, value);
        report(Report.BOOST_USE_1);
        report(Report.IN_GAME_BOOST_USE_2);
        report(Report.IN_GAME_BOOST_USE_4);
        report(Report.USE_DEBUG_PANEL);
        report(Report.COMBO_MESSAGE_SHOWN);
        report(Report.COMBO_MESSAGE_SHOWN);
        report(Report.BOOSTER_CHARGED, 4);
        report(Report.BOOSTER_POINTS_CHANGED, 5);
        _state.update(13.6f);
        report(Report.LEVEL_FAIL, new LevelExitTrackingData
        {
            countOfMoves = 6,
            bonusesData = new GFF_RTBA_BonusData
            {
                fullBonus = 61,
                dateBonus = 62,
                looseBonus = 63,
                winPenalty = 64,
                movesBonus = 65,
                boostersPenaltyConfigValue = 66,
            },
            autoFillData = new AutoFillData
            {
                autoFillCount = 71,
                bombCount = 72,
                rainbowCount = 73,
                gliderCount = 74,
                horizontalRocket = 75,
                verticalRocket = 76,
            },
        });

        var ended =
            JObject.Parse(JsonMapper.write(new LevelEvent(9, _state.levelData).FillEvent(_state.levelData.getCurrentLevelData(), 0)!));
        var expected = JObject.Parse("""
            {
              "sessionId": 9, "index": 7, "levelVersion": 3, "playTime": 14.0, "boosters": [1, 0, 0, 0], "inGameBoosters": [0, 1, 0, 1],
              "movesLeft": 6, "movesBooster": 0, "movesLimit": 20, "usedDebugPanelCount": 1, "noMovesLeft": false,
              "target1Percentage": 51.0, "target2Percentage": 52.0, "target3Percentage": 53.0,
              "overallAlgorithmBonusPercents": 61, "dateAlgorithmBonus": 62, "looseInRowAlgorithmBonus": 63, "winInRowAlgorithmBonus": 64,
              "addMovesOnPreFailAlgorithmBonus": 65, "boosterPenalty": 66,
              "autoFillTotalCount": 71, "autoFillBombCount": 72, "autoFillRainbowCount": 73, "autoFillGliderCount": 74, "autoFillHorizontalRocket": 75, "autoFillVerticalRocket": 76,
              "combos": 2, "boosterBonusChargeCount": 4, "boosterBonusPointsCollected": 5,
              "target1": { "currentAmount": 21, "initialAmount": 31, "type": 1, "subtype": 19 },
              "target2": { "currentAmount": 22, "initialAmount": 32, "type": 1, "subtype": 14 },
              "target3": { "currentAmount": 23, "initialAmount": 33, "type": 2, "subtype": 15 }
            }
            """);
        foreach (var (name, value) in expected)
            Assert.True(JToken.DeepEquals(value, ended[name]), $"{name} is {ended[name]}");
    }

    [Fact]
    public void aNewAttemptBeginsWithoutWhatHelpedTheLast()
    {
        report(Report.BOOSTER_CHARGED, 2);
        report(Report.BOOSTER_CHARGED_MOVES_LEFT, 9);
        report(Report.COMBO_MESSAGE_SHOWN);
        report(Report.IN_GAME_BOOST_USE_3);
        report(Report.LEVEL_START);
        report(Report.LEVEL_INTERRUPED, 20);
        var ended = (LevelEvent)new LevelEvent(1, _state.levelData).FillEvent(_state.levelData.getCurrentLevelData(), 0)!;
        Assert.Equal((null, 0, 0, 0), (ended.boosterBonusMovesLeft, ended.boosterBonusChargeCount, ended.combos,
            ended.inGameBoosters.Sum()));
    }

    [Fact]
    public void whereNoServerIsSetNothingConnects() => Assert.Null(SocketClients.createForTracking(EnvironmentLinks.SOCKET_TRACKING_API));

    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 1)]
    public void theDeviceIsDescribedAtEachStartUntilItsAddressIsKnown(bool hasAddress, int times)
    {
        var described = 0;
        for (var start = 0; start < 2; start++)
        {
            var point = new DeviceEventTriggerPoint();
            point.onComplete += _ => described++;
            point.onGeoDataReceived(hasAddress);
            point.checkConditionsToFulfill();
        }
        Assert.Equal(times, described);
    }

    [Theory]
    [InlineData("ru", "Russian")]
    [InlineData("sr", "SerboCroatian")]
    [InlineData("tlh", "Unknown")]
    public void theDevicesLanguageIsThatOfTheSystemWhateverTheGameSpeaks(string code, string language)
    {
        using var world = new World(new WorldOptions { language = code });
        var device = new TrackingDeviceInfo();
        device.initialize("me");
        Assert.Equal(language, device.systemLanguage);
    }

    [Theory]
    [InlineData(RewardTypes.CHEST, 18)]
    [InlineData(RewardTypes.CLUB_QUEST, 12)]
    [InlineData(RewardTypes.EARLY_BIRD, 11)]
    [InlineData(RewardTypes.LEVEL_REWARD, 0)]
    public void whoReadsTheStoreLearnsWhereCoinsCameFrom(RewardTypes reward, int source) =>
        Assert.Equal(source, (int)TrackingUtils.getCurrencyGainedSource(reward));

    [Fact]
    public void aQueuedEventDoesNotChangeWithTheLevelThatGoesOn()
    {
        report(Report.IN_GAME_BOOST_USE_1);
        report(Report.CRYSTALS_SPENT, 5);
        var spent = (CrystalsSpentEvent)new CrystalsSpentEvent(1, 7, 1).FillEvent(_state.currencyData, 0)!;
        report(Report.IN_GAME_BOOST_USE_1);
        Assert.Equal([1, 0, 0, 0], spent.additionalData!.inGameBoosters);
    }

    [Fact]
    public void everyKindOfEventComesBackFromTheFileAsItWas()
    {
        var kinds = typeof(TrackingEvent).Assembly.GetTypes()
            .Where(static type => type.IsSubclassOf(typeof(TrackingEvent)) && !type.IsAbstract && type != typeof(ContactUsEvent));
        var events = kinds.Select(kind => (TrackingEvent)create(kind)).ToList();
        ITrackingData[] records = [_state.currencyData, _state.iapData, _state.levelData.getCurrentLevelData(), _state.roomData];
        events.ForEach(made => Array.ForEach(records, record => made.FillEvent(record, 0)));

        var text = JsonMapper.write(events);
        var read = JsonMapper.read<List<TrackingEvent>>(text, new TrackingEventConverter());
        Assert.Equal(events.Select(static one => one.GetType()), read.Select(static one => one.GetType()));
        Assert.Equal(text, JsonMapper.write(read));
    }

    [Theory]
    [InlineData(10, 3589, 0, 3599)]
    [InlineData(10, 3590, 0, -1)]
    [InlineData(10, 3600, 86400, 3610)]
    [InlineData(-1, 3600, 0, -1)]
    public void theFirstHourIsCountedOverRunsAndFiresOnceOnTheFirstDay(int before, int sinceStart, int sinceInstall, int stored)
    {
        _world.settings.setInt("TimeSpentInGameKey", before);
        var point = new Spent60MinutesFirstDayTriggerPoint(() => sinceInstall, () => sinceStart, _world.settings, new TimerManager());
        var fired = 0;
        point.onComplete += _ => fired++;
        point.update();
        point.update();
        Assert.Equal((stored, stored == -1 && before != -1 ? 1 : 0), (_world.settings.getInt("TimeSpentInGameKey"), fired));
    }

    private static object create(Type type)
    {
        if (type == typeof(string))
            return "text";
        if (type.IsValueType)
            return type == typeof(int) ? 3 : Activator.CreateInstance(type)!;
        var constructor = type.GetConstructors()[0];
        return constructor.Invoke([.. constructor.GetParameters().Select(static parameter => create(parameter.ParameterType))]);
    }

    private void report(Report type, object? value = null) => _state.onChangeValueEventHandler(type, new TrackingParam(value));
}
