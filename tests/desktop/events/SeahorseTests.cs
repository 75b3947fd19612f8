using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Rewards.Hints;
using Velmora.Game.Events.Seahorse.Data;
using Velmora.Game.Events.Seahorse.Screens;
using Xunit;
using static Velmora.Game.Events.GameEventType;

namespace Velmora.Tests.Desktop.Events;

public sealed class SeahorseTests : IDisposable
{
    private static readonly int _firstPrize = Prizes.crystalsOf(281);

    private readonly EventLife _life = new("designersCup", "seaHorse");

    private static SeahorseData race => EventPlayer.get<ISeahorseDataHolder>().getData();

    public void Dispose() => _life.Dispose();

    [Fact]
    public void seahorsesSwimAndTheLastStrokeLeadsOverThePodiumIntoTheNextRace()
    {
        // Neighbours who are too slow to be ahead, however fast they happen to be.
        _life.replace("Server/Events/Seahorse.json", """
            {"heatSize": 5, "prizePlaces": 3, "difficulty": 0.6, "rules": {"daysOfPlay": 1.25, "fewestStrokes": 5, "mostStrokes": 15, "rewardIds": [281, 282, 283]}}
            """);
        _life.sit(raceToTheFlag);
    }

    private static async Task raceToTheFlag(EventPlayer me)
    {
        var game = me.game;
        await me.pickAndBegin(DesignersCup, Seahorse);
        game.world.clock.shift += TimeSpan.FromHours(9);
        await me.winQuickly(9);
        await me.openIcon(Seahorse);
        await game.shown("Racers");
        Assert.Equal(385, game.find("Racers").getAllInChildren<SeahorseFigure>()[2].transform.anchoredPosition.X);
        await game.seconds(1.3f);
        me.picture("seahorse-swim");
        await game.tap("Prize2");
        await game.shown("WaysOut");
        Assert.Equal((1015, 4), (game.find("Own").transform.anchoredPosition.X, game.find("Prize1").transform.anchoredPosition.Y));
        await game.tap("Prize1");
        me.picture("seahorse-track", 1440);
        Assert.True(RewardHintController.instance.isVisible);
        await game.tap("WaysOut/Info");
        await game.tap("Intro/Back");
        await game.tap("WaysOut/Action");
        await game.shown("StartLevelPopup");
        game.find("Side/Seahorse/Milestone");
        await me.comeToRest();

        var (first, paid) = (race.id, 0);
        EventPlayer.get<IRewardManager>().onRewardApplied += (_, source, _) => paid += source == RewardTypes.SEAHORSE ? 1 : 0;
        await me.winALevel();
        await game.shown("Prize1/Mark", 20);
        me.picture("seahorse-flag");
        await game.tap("Prize1/Mark");
        await game.seconds(0.6f);
        me.picture("seahorse-podium");
        await game.tap("Podium/Action");
        await game.tap(game.placeOf(game.find("Podium/Action")));
        await game.seconds(1.5f);
        me.picture("seahorse-gift");
        Assert.Equal((int)UniversalRewardRewardType.REWARD_SEAHORSE_FIRST,
            GameSession.getModel().getValue<int>("universalReward.rewardGiftItem"));
        await me.comeToRest(() => me.sees("Intro"));
        if (!me.sees("Intro"))
        {
            // After so many clicks the invitation waits for the next win.
            await me.winALevel();
            await me.comeToRest(() => me.sees("Intro"));
        }
        await game.seconds(0.6f);
        Assert.True(me.sees("Intro"));
        me.picture("seahorse-intro");
        // Who declines is asked no more, and can join by the icon.
        await me.comeToRest();
        await me.winALevel();
        await me.comeToRest(() => me.sees("Intro"));
        Assert.False(me.sees("Intro"));
        await me.openIcon(Seahorse);
        await game.tap("Intro/Start");
        await game.shown("Racers");
        await me.comeToRest();
        Assert.Equal((1, true, false), (paid, race.id > first, race.finished));
    }

    [Fact]
    public void racesAreWonLostAndMissedOverALineThatLosesReplies()
    {
        var crystals = 0;
        _life.sit(async me =>
        {
            var replies = 0;
            crystals = me.crystals;
            await me.pickAndBegin(DesignersCup, Seahorse);
            me.game.expectError("faced disconnect");
            me.line.loses =
                command => command.Contains("Seahorse") && (++replies % 3 == 0 || command.StartsWith("complete") && replies % 2 == 0);
            for (var i = 0; i < 9; i++)
                await me.winQuickly();
            Assert.Equal((9, false), (race.leaderboard![2].score, race.hasReward()));
            await me.winQuickly();
            await me.openIcon(Seahorse);
            await me.comeToRest();
            Assert.Equal((crystals + _firstPrize, false), (me.crystals, me.status(Seahorse).joined));
            me.picture("seahorse-room");
            me.line.loses = static _ => false;
            await startByIcon(me);
        });
        _life.away(60);
        _life.sit(static async me =>
        {
            await me.game.shown("RaceOver");
            await me.game.seconds(0.5f);
            me.picture("seahorse-lost");
            me.game.find("Prize3/Taken");
            await me.comeToRest();
            await startByIcon(me);
            me.game.world.clock.shift += TimeSpan.FromHours(9);
            await me.openIcon(Seahorse);
            await me.game.shown("TimesOver");
            await me.game.seconds(0.5f);
            me.picture("seahorse-expired", 1440);
            await me.comeToRest();
            Assert.False(me.sees("SeahorseIcon"));
        });
        _life.away(5);
        _life.sit(static async me =>
        {
            await me.comeToRest();
            await me.pickAndBegin(DesignersCup, Seahorse);
        });
        _life.away(73);
        _life.sit(static async me =>
        {
            await me.comeToRest();
            Assert.Equal((true, false), (me.sees("SelectionIcon"), me.status(Seahorse).activated));
        });
    }

    [Theory]
    [InlineData(1)]
    public void aPrizeOutlastsItsRaceAndKillsAndIsPaidOnce(ulong seed)
    {
        var (chance, crystals) = (new Chance(seed), 0);
        _life.sit(async me =>
        {
            crystals = me.crystals;
            await me.pickAndBegin(DesignersCup, Seahorse);
            await me.winQuickly(10);
            me.kill();
        });
        _life.away(62);
        foreach (var moment in new[] { "at random", "paid", "completion lost" })
            _life.sit(async me =>
            {
                var frames = chance.range(0, 200);
                me.game.expectError("faced disconnect");
                (me.line.staysDown, me.line.loses) = (true, static command => command.StartsWith("complete"));
                await EventPlayer.get<ISeahorseDataRequester>().requestAsync(GetSeahorseEventCommand.ActionType.Status, 7 * 3600);
                await me.comeToRest();
                await me.openIcon(Seahorse);
                await me.comeToRest(() => moment == "paid"
                    ? me.sees("Podium")
                    : moment == "at random" ? frames-- < 0 : me.line.lostReplies > 0);
                me.kill();
            });
        _life.sit(async me =>
        {
            await me.comeToRest();
            Assert.Equal((crystals + _firstPrize, true), (me.crystals, me.status(Seahorse).completed));
        });
    }

    [Fact]
    public void aClosedIntroKeepsThePickAndAFailedJoinHoldsNobody() => _life.sit(static async me =>
    {
        await me.pick(DesignersCup, Seahorse);
        await me.comeToRest();
        foreach (var error in new[] { "completed with error", "status_code" })
            me.game.expectError(error);
        await me.openIcon(Seahorse);
        await me.game.shown("Intro");
        me.line.fails = static command => command.Contains("Event");
        await me.game.tap("Intro/Start");
        await me.game.seconds(0.5f);
        me.game.find("Intro/Close");
        me.line.fails = static _ => false;
        await me.game.tap("Intro/Start");
        await me.game.shown("Racers");
    });

    [Fact]
    public void aSwimIsSeenOnceAndARaceThatIsSwitchedOffIsNoLongerAskedAbout() => _life.sit(static async me =>
    {
        var (game, asked) = (me.game, 0);
        await me.pickAndBegin(DesignersCup, Seahorse);
        await me.winQuickly(3);
        await me.openIcon(Seahorse);
        await game.shown("WaysOut");
        var there = game.find("Own").transform.anchoredPosition.X;
        await me.comeToRest();
        await me.openIcon(Seahorse);
        await game.shown("Racers");
        Assert.Equal(there, game.find("Own").transform.anchoredPosition.X);
        await me.comeToRest();

        EventPlayer.get<IConfigProvider>().getConfig<FeatureUnlockConfig>().seaHorseStatus = false;
        BoosterGame.goTo(3);
        await game.seconds(1);
        me.line.loses = command => command == GetSeahorseEventCommand.name && ++asked < 0;
        Assert.Same(SeahorseData.Empty, race);
        await EventPlayer.get<ISeahorseDataRequester>().requestAsync(GetSeahorseEventCommand.ActionType.Status);
        Assert.Equal(0, asked);
    });

    private static async Task startByIcon(EventPlayer me)
    {
        await me.openIcon(Seahorse);
        await me.game.tap("Intro/Start");
        await me.game.shown("Racers");
        await me.comeToRest();
    }
}
