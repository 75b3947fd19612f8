using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Events.Cup;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Screens;
using Velmora.Game.Events.Rush;
using Velmora.Game.Events.Rush.Screens;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;
using Velmora.Tools.Reliability;
using Xunit;
using static Velmora.Game.Events.GameEventType;

namespace Velmora.Tests.Desktop.Events;

public sealed class CupBesideRushTests : IDisposable
{
    private const int ROUND = 73;

    private static readonly int _cupPrize = Prizes.crystalsOf(201);
    private static readonly int _rushPrize = Prizes.crystalsOf(211);

    private readonly EventLife _life = new("designersCup", "starRush");

    private static DesignersCupData cup => EventPlayer.get<IDesignersCupDataHolder>().getData();

    private static StarRushData rush => EventPlayer.get<IStarRushDataHolder>().getData();

    public void Dispose() => _life.Dispose();

    [Fact]
    public void aPlayerPicksBothAndAPlayedLevelCountsInEach() => _life.sit(async me =>
    {
        var game = me.game;
        me.picture("room-offer");
        await me.pick(DesignersCup, StarRush);
        for (var i = 0; i < 2; i++)
        {
            await game.shown("Intro");
            await game.seconds(0.5f);
            me.picture($"intro-{i}");
            await game.tap("Intro/Start");
            await game.shown("Leaderboard");
            await game.tap("Panel/Close");
            await game.gone("Leaderboard");
        }
        await me.comeToRest();
        Assert.False(me.sees("SelectionIcon"));
        await game.tap("RoomHud/Play/Body");
        await game.seconds(0.6f);
        me.picture("start", 1440);
        game.find("StartLevelEvents/Side/StarRush");
        await me.comeToRest();

        await me.winALevel();
        await game.shown("DesignersCupToken");
        await game.seconds(0.7f);
        me.picture("earned");
        Assert.Equal(0, game.find("RoomHud/Play/Body").transform.worldScale.X);
        await game.seconds(0.5f);
        me.picture("earned-flight");
        await me.comeToRest();
        Assert.Equal((2, 1), (cup.cups, rush.currentStars));

        game.world.clock.shift += TimeSpan.FromHours(9);
        await me.winQuickly(2);
        me.picture("room");
        await me.openIcon(StarRush);
        await game.seconds(0.5f);
        Assert.Equal(0, ownRushScore());
        await game.seconds(1.2f);
        me.picture("rush");
        await game.seconds(1.5f);
        Assert.Equal(3, ownRushScore());
        await me.comeToRest();
        // Only the new star is still to come.
        await me.winQuickly();
        await me.openIcon(StarRush);
        await game.seconds(0.3f);
        Assert.Equal(3, ownRushScore());
        await me.comeToRest();
        // The stars of one race are not missed in the next.
        EventPlayer.get<IStarRushDataSetter>().setData(rush with { id = rush.id + 1, currentStars = 0 });
        Model.instance.getContext<StarRushPopupContext>(StarRushPopupContext.NAME)!.showPopupWithState(StarRushPopupState.LEADERBOARD);
        await game.seconds(0.3f);
        Assert.Equal(0, ownRushScore());
        await me.comeToRest();
        await me.openIcon(DesignersCup);
        await game.seconds(0.6f);
        me.picture("cup", 1440);
        Assert.True(me.sees("Copy"));
        game.find("Leaderboard/Scroll").get<ScrollView>()!.verticalPosition = 0;
        await game.frames(2);
        Assert.False(me.sees("Copy"));
        await game.tap("InProgress/Action");
        await game.shown("StartLevelPopup");
    });

    /// <summary>The level's popup never opens over that of an event, which would then stand over the level.</summary>
    [Fact]
    public void playPressedAmidTheIntrosLeadsToTheLevelAfterTheLast() => _life.sit(static async me =>
    {
        var game = me.game;
        await me.pick(DesignersCup, StarRush);
        foreach (var play in new[] { "InProgress/Action", "Running" })
        {
            await game.shown("Intro");
            await game.seconds(0.5f);
            await game.tap("Intro/Start");
            await game.shown("Leaderboard");
            await game.seconds(1);
            Assert.False(me.sees("StartLevelPopup"));
            await game.tap(play);
        }
        await game.shown("StartLevelPopup");
        await game.seconds(1);
        Assert.Single(game.world.findAll<BasePopup>());
    });

    /// <summary>The events take the screen over after the win, but never what the level has paid.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void aWinAmidEventsPaysTheLevelHoweverItsPopupGoes(bool isClickedAway) => _life.sit(async me =>
    {
        await me.pickAndBegin(DesignersCup, StarRush);
        var wallet = EventPlayer.get<ICurrencyManager>();
        var (coins, crystals) = (wallet.getCurrency(CurrencyTypes.COINS), me.crystals);
        await RoomGame.enterLevel(me.game);
        await RoomGame.win(me.game);
        await me.game.shown("WinPopup", 90);
        for (var click = 0; isClickedAway && click < 4; click++)
        {
            await me.game.tap(new System.Numerics.Vector2(200, 200));
            await me.game.seconds(0.15f);
        }
        await me.game.gone("LevelView", 30);
        await me.comeToRest();

        var paid = EventPlayer.get<IConfigProvider>()
            .getConfig<EconomyConfig>().getLevelCoinsReward(EventPlayer.get<ILevelInfoProvider>().previousLevel!.levelComplexity);
        Assert.Equal((coins + paid, crystals + RoomGame.level.levelHistory.crystalsAward),
            (wallet.getCurrency(CurrencyTypes.COINS), me.crystals));
        Assert.Equal(me.crystals.ToString(), me.game.find("CrystalsMeter").getAllInChildren<Label>()[0].text);
    });

    [Fact]
    public void threeRoundsAreWonLostAndMissedOverALineThatLosesReplies()
    {
        var crystals = 0;
        _life.sit(async me =>
        {
            crystals = me.crystals;
            await me.pickAndBegin(DesignersCup, StarRush);
            var replies = 0;
            me.game.expectError("faced disconnect");
            me.line.loses = command => command.Contains("Event") && ++replies % 7 == 0;
            for (var i = 0; i < 15; i++)
                await me.winQuickly();
            Assert.Equal((30, 15, false), (cup.cups, rush.currentStars, rush.finished));
            Assert.True(me.line.lostReplies > 2);

            me.line.loses = command => command == "claimStarRushEvent" && me.line.lostReplies < 100 && (replies = -replies) < 0;
            // Nobody in any heat wins as much.
            await me.winQuickly(75);
            await me.openIcon(StarRush);
            await me.game.seconds(2.8f);
            me.picture("rush-won");
            await me.comeToRest();
            Assert.Equal((crystals + _rushPrize, true, false), (me.crystals, rush.complete, me.sees("StarRushIcon")));
        });

        _life.away(ROUND);
        _life.sit(async me =>
        {
            await me.game.shown("YouWon");
            me.picture("cup-won");
            await me.game.tap("YouWon/Action");
            await me.game.tap(me.game.placeOf(me.game.find("YouWon/Action")));
            await me.game.shown("UniversalRewardPopup");
            await me.comeToRest();
            Assert.Equal(crystals + _rushPrize + _cupPrize, me.crystals);

            await me.pickAndBegin(DesignersCup, StarRush);
            await me.winQuickly();
            me.game.world.clock.shift += TimeSpan.FromHours(60);
            await RoomGame.enterLevel(me.game);
            RoomGame.level.levelLost();
            await me.game.shown("Lost");
            await me.game.seconds(0.5f);
            me.picture("rush-lost");
            await me.game.tap("Lost/Action");
            await me.game.shown("FailLevelPopup");
            await me.comeToRest();
            me.game.world.clock.shift += TimeSpan.FromHours(9);
            await me.winQuickly();
            await me.openIcon(DesignersCup);
            await me.game.tap("NoPrize/Action");
            await me.comeToRest();
            await me.game.tap("SelectionIcon/Main");
            await me.game.shown("Waiting");
            await me.game.seconds(0.5f);
            me.picture("waiting");
        });

        _life.away(4);
        _life.sit(static me => me.pickAndBegin(DesignersCup, StarRush));
        _life.away(24 * 30);
        _life.sit(async me =>
        {
            await me.comeToRest();
            Assert.Equal((crystals + _rushPrize + _cupPrize, true), (me.crystals, me.sees("SelectionIcon")));
        });
    }

    [Theory]
    [InlineData("sent")]
    [InlineData("answered")]
    [InlineData("shown")]
    public void aGameThatIsKilledAmidItsClaimsPaysEachPrizeOnce(string moment)
    {
        var crystals = 0;
        _life.sit(async me =>
        {
            crystals = me.crystals;
            await me.pickAndBegin(DesignersCup, StarRush);
            await me.winQuickly(90);
            me.kill();
        });
        _life.away(ROUND);
        for (var kills = 0; kills < 2; kills++)
            _life.sit(async me =>
            {
                var (before, replies) = (me.crystals, 0);
                me.game.expectError("faced disconnect");
                me.line.staysDown = true;
                me.line.loses = command => command.StartsWith("claim") && ++replies > 0 && moment == "sent";
                if (EventPlayer.get<EventStage>().isRoomFree)
                    await me.openIcon(StarRush);
                await me.comeToRest(() => moment == "shown"
                    ? me.sees("UniversalRewardPopup")
                    : moment == "sent" ? replies > 0 : me.crystals > before);
                Assert.Equal(1, replies);
                me.kill();
            });
        _life.sit(async me =>
        {
            await me.comeToRest();
            Assert.Equal((crystals + _rushPrize + _cupPrize, true), (me.crystals, me.sees("SelectionIcon")));
        });
    }

    [Theory]
    [InlineData(1)]
    public void aHastyPlayerWhoIsKilledAtRandomIsPaidOnceAndNeverStuck(ulong seed)
    {
        var chance = new Chance(seed);
        _life.sit(static async me =>
        {
            await me.pickAndBegin(DesignersCup, StarRush);
            await me.winQuickly(45);
        });
        _life.away(ROUND);
        var paid = new List<RewardTypes>();
        for (var sitting = 0; sitting < 4; sitting++)
            _life.sit(async me =>
            {
                var isAlive = true;
                EventPlayer.get<IRewardManager>().onRewardApplied += (_, source, _) => paid.AddRange(isAlive ? [source] : []);
                me.game.expectError("faced disconnect");
                me.line.loses = command => command.Contains("Event") && !command.StartsWith("claim") && chance.happens(0.15);
                await new RandomPresser(me.game, chance).press(chance.range(2, 25));
                await me.game.frames(chance.range(0, 60));
                // A claim that is under way would be paid at the next start, before this test can listen.
                await FlowWaits.until(static () => EventPlayer.get<IPlayerPersistenceManager>().player.payments.claims.Count == 0);
                me.kill();
                isAlive = false;
            });
        _life.sit(async me =>
        {
            EventPlayer.get<IRewardManager>().onRewardApplied += (_, source, _) => paid.Add(source);
            await me.comeToRest();
            if (rush is { rewardIdToApply: not 0, complete: false })
                await me.openIcon(StarRush);
            await me.comeToRest();
        });
        Assert.Equal([RewardTypes.DESIGNERS_CUP, RewardTypes.STAR_RUSH],
            paid.Where(static source => source is RewardTypes.DESIGNERS_CUP or RewardTypes.STAR_RUSH).Order());
    }

    [Fact]
    public void aServerThatFailsHoldsNobodyAndAClosedIntroKeepsThePick() => _life.sit(async me =>
    {
        await me.pick(DesignersCup, StarRush);
        await me.comeToRest();
        Assert.Equal((true, false, true), (me.sees("StarRushIcon"), rush.joined, me.sees("DesignersCupIcon")));

        foreach (var error in new[] { "completed with error", "status_code" })
            me.game.expectError(error);
        me.line.fails = static command => command.Contains("Event");
        await me.openIcon(StarRush);
        await me.game.tap("Intro/Start");
        await me.comeToRest();
        await me.winALevel();
        await me.comeToRest();
        await RoomGame.enterLevel(me.game);
        RoomGame.level.levelLost();
        await me.game.shown("FailLevelPopup", 1);
        // What was known before is still known.
        Assert.True(rush.available);
    });

    private static int ownRushScore() =>
        GameSession.getModel().getContext<DataListContext>("starRushLeaderboard.items")!.List.OfType<LeaderboardRowContext>()
            .Single(static row => row.me).score;
}
