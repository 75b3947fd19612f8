/*
 * Plays the kitty climb and the island quest side by side, through sittings in which levels are
 * won and lost, replies go missing, the game is killed and the clock moves on. The life of a test
 * outlasts its sittings: `_life.sit` plays one, `_life.away` lets hours pass between two, and what
 * must be compared across them is kept in locals outside the lambdas, such as the expected
 * `crystals`. Inside a sitting, `kitty` and `island` read the data of the moment, and `me.line`
 * decides which replies are lost or fail.
 */
using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Economy.Rewards.Hints;
using Velmora.Game.Events;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Events.Island;
using Velmora.Game.Events.Island.Screens;
using Velmora.Game.Events.Kitty;
using Velmora.Game.Events.Kitty.Flows;
using Velmora.Game.Events.Kitty.Screens;
using Velmora.Game.Level;
using Xunit;
using static Velmora.Game.Events.GameEventType;

namespace Velmora.Tests.Desktop.Events;

public sealed class KittyBesideIslandTests : IDisposable
{
    /// <summary>
    /// In hours, as the two weeks of `14 * 24` show. It is long enough for a round to run out: the
    /// climb has about 68 hours.
    /// </summary>
    private const int ROUND = 73;

    /// <summary>The crystals of the three platforms.</summary>
    private const int FIRST_GIFT = 15, SECOND_GIFT = 25, LAST_GIFT = 100;

    private readonly EventLife _life = new("kittyRise", "islandQuest");

    /// <summary>
    /// Has to come before the first sitting. The levels are the lengths of the steps and add up, so
    /// the goals lie at 1, 1 + 3 = 4 and 4 + 3 = 7 wins. The tests choose their number of wins by
    /// this.
    /// </summary>
    public KittyBesideIslandTests() => _life.replace("Server/Events/KittyRise.json",
        """{"rules":{"platforms":[{"level":1,"rewardId":262},{"level":3,"rewardId":263},{"level":3,"rewardId":265}]}}""");

    /// <summary>
    /// Asked anew at each use. A value taken from it before a win or a request does not follow what
    /// comes after.
    /// </summary>
    private static KittyRiseData kitty => EventPlayer.get<IKittyRiseDataHolder>().getData();

    private static IslandQuestData island => EventPlayer.get<IslandQuestDataHolder>().getData();

    public void Dispose() => _life.Dispose();

    [Fact]
    public void aPlayedLevelFeedsTheCatAndMovesThePlayerOneRaft() => _life.sit(static async me =>
    {
        var game = me.game;
        await me.pick(KittyRise, IslandQuest);
        // Each event picked brings its own invitation, one after the other, and both have to be
        // accepted and left before the room comes to rest.
        for (var i = 0; i < 2; i++)
        {
            await game.shown("Intro");
            await game.seconds(0.5f);
            me.picture($"start-{i}", i == 0 ? 1920 : 1440);
            await game.tap("Intro/Start");
            await game.shown("Buttons/Leave");
            await game.seconds(0.3f);
            me.picture($"begun-{i}", 1440);
            await game.tap("Buttons/Leave");
            await game.seconds(0.4f);
        }
        await me.comeToRest();
        await me.winALevel();
        await game.shown(nameof(KittyRisePopup));
        // Read when the popup is already up, and compared again at the end: the gift of goal 1 is
        // in the balance by then, and neither the film nor the quest may add to it.
        var crystals = me.crystals;
        await film(me, "eat", 5.4f);
        Assert.True(me.sees("Check"));
        // The raft would show it after the next win, or to whoever asks.
        await me.comeToRest();
        await me.openIcon(IslandQuest);
        await film(me, "jump", 3.6f);
        await game.seconds(2.5f);
        Assert.NotNull(game.find("Deck1").getInChildren<IslandQuestAvatarUIItem>());
        // Once the step has been shown its starting point is dropped, so the same jump isn't
        // played at the next opening.
        Assert.Same(IslandQuestData.Empty, EventPlayer.get<IslandQuestDataHolder>().getPreviousData());
        Assert.Equal((false, true), (game.find("Raft0").child("Plank")!.isActive, game.find("Raft1").child("Plank")!.isActive));
        await game.tap("Buttons/Play");
        await game.shown("StartLevelPopup");
        Assert.Equal((1, false, 1, crystals), (kitty.totalProgression, kitty.hasReward(), island.platform, me.crystals));
        await game.tap("StartLevelPopup/Panel/Close");
        await me.comeToRest();
        await me.openIcon(KittyRise);
        await game.seconds(0.5f);
        var scene = game.find("Panel/Scene").transform;
        await game.drag(new Vector2(100, 700), new Vector2(100, 400), 0.6f);
        await game.seconds(1);
        // Dragging upwards moves the scene, which brings the gift of the second goal within reach
        // of the tap below.
        Assert.InRange(scene.anchoredPosition.Y, -1200, -850);
        // The second goal, 1 + 3 = 4 wins. `Single` also makes sure that the goal isn't there
        // twice.
        await game.tap(game.find("Goals").getAllInChildren<KittyRiseGoalComponent>()
            .Single(static goal => goal.lvl == 4).sceneObject.child("Gift")!);
        Assert.True(RewardHintController.instance.isVisible);
        me.picture("gift-hint");
        // Comes last because `isNextWinAMilestone` overwrites the climb's data. With the next goal
        // at 4, the win after level 3 is the one that reaches it.
        Assert.Equal([false, false, true], Enumerable.Range(1, 3).Select(isNextWinAMilestone));
    });

    [Fact]
    public void lostLevelsAreWarnedOfAndCostTheBalloonsAndTheQuest() => _life.sit(static async me =>
    {
        var game = me.game;
        await me.pickAndBegin(KittyRise, IslandQuest);
        // Three wins lie between the goals at 1 and 4, so a fall has somewhere to go: back to 1.
        await me.winQuickly(3);
        await me.openIcon(KittyRise);
        await me.comeToRest();
        await RoomGame.enterLevel(game);
        await RoomGame.swipe(game);
        game.find<GameUIExitLevelManager>().onExitClick();
        await game.shown("Island/Warning");
        await game.seconds(0.4f);
        me.picture("leave");
        await game.tap("Stay");
        RoomGame.level.levelLost();
        await game.shown(nameof(IslandQuestPopup));
        await film(me, "sink", 4.2f);
        await game.shown("Failed");
        // Asks the server for the wait. The hint must then show 29 minutes and fifty-odd seconds,
        // a wait of just under half an hour.
        await EventPlayer.get<IIslandQuestDataRequester>().requestAsync(GetIslandQuestEventCommand.ActionType.Status);
        await game.seconds(0.4f);
        me.picture("island-lost");
        Assert.Contains("29:5", game.find("Failed/Hint").get<Label>()!.text);
        await me.comeToRest();
        // The second balloon is lost by request alone, without a level. The first went with the
        // level above, so the next loss takes the last one.
        await EventPlayer.get<IEventsDataUpdater>().sendLevelLostRequests();
        await RoomGame.enterLevel(game);
        EventStage.popups.showPopup<PreFailPopup>();
        await game.tap("GiveUp");
        await game.shown("LastBalloon");
        me.picture("last-balloon");
        RoomGame.level.levelLost();
        await game.shown(nameof(KittyRisePopup));
        await film(me, "fall", 6.6f);
        await game.shown("Buttons/Leave");
        // The fall ends at goal 1 with three balloons again: progression goes from 3 to 1 and
        // lives from 1 to 3.
        Assert.Equal((1, 3, false, true), (kitty.totalProgression, kitty.lives, game.find("Climbing/Buttons").child("Play")!.isActive,
            me.sees("Balloon3")));
        await game.tap("Buttons/Leave");
        await game.shown("FailLevelPopup");
        await me.comeToRest();
        me.picture("room-wait");
        await me.openIcon(IslandQuest);
        await game.tap("Failed/Action");
        await me.comeToRest();
        // One minute more than the half hour that the hint counted down, so the quest can be
        // entered again.
        game.world.clock.shift += TimeSpan.FromMinutes(31);
        await game.shown("SetOut");
        await me.openIcon(IslandQuest);
        await game.tap("Intro/Start");
        await game.shown("Traveller(Clone)");
        Assert.Equal((true, 0, 100), (island.isActive(), island.platform, island.getPlayersLeft()));
    });

    [Fact]
    public void roundsAreWonAndMissedOverALineThatLosesReplies()
    {
        var crystals = 0;
        _life.sit(async me =>
        {
            await me.pickAndBegin(KittyRise, IslandQuest);
            var replies = 0;
            me.game.expectError("faced disconnect");
            // Counts the commands of the two events and loses the reply to every fourth: the 4th,
            // the 8th, the 12th and so on. Other commands fail `isOurs` first and don't move the
            // counter.
            me.line.loses = command => isOurs(command) && ++replies % 4 == 0;
            for (var i = 0; i < 6; i++)
                await me.winQuickly();
            // Each win must count once for both events although at least three replies were lost
            // on the way.
            Assert.Equal((6, 6, true), (kitty.totalProgression, island.platform, me.line.lostReplies > 2));
            await me.winQuickly();
            // `replies` is above zero here, and each completion turns its sign: 30 becomes -30 and
            // the reply is lost, then -30 becomes 30 and it gets through. So the first completion
            // loses its reply and a second one succeeds.
            me.line.loses = command => command == CompleteIslandQuestEventCommand.name && (replies = -replies) < 0;
            // Worked out before either icon is opened, while the gifts still wait to be paid and
            // `rewardToApply` can still be read.
            crystals = me.crystals + FIRST_GIFT + SECOND_GIFT + LAST_GIFT + island.rewardToApply.crystals;
            await me.openIcon(IslandQuest);
            await me.game.seconds(3);
            me.picture("island-arrives", 1440);
            await me.game.shown("Won");
            await me.game.seconds(0.5f);
            me.picture("island-won");
            await me.comeToRest();
            await me.openIcon(KittyRise);
            await me.game.seconds(15.5f);
            me.picture("kitty-top", 1440);
            await me.game.shown("AtTheTop");
            await me.game.seconds(0.5f);
            me.picture("kitty-won");
            await me.comeToRest();
            Assert.Equal((crystals, false, true), (me.crystals, me.sees("KittyRiseIcon"), island.timeToNextEvent > 0));
        });
        _life.away(ROUND);
        _life.sit(async me =>
        {
            await me.pickAndBegin(KittyRise, IslandQuest);
            await me.winQuickly();
            // Killed with the win not yet looked at: the gift of goal 1 is still owed when the
            // game comes back.
            me.kill();
        });
        _life.away(2 * ROUND);
        _life.sit(async me =>
        {
            await me.game.shown("Failed");
            await me.game.seconds(0.5f);
            me.picture("island-late");
            await me.comeToRest(() => me.sees("TimeIsOver"));
            Assert.True(me.sees("TimeIsOver"));
            await me.comeToRest();
            // The one win before the kill reached goal 1 and no further, so just the first gift is
            // added, even though its round is long over.
            Assert.Equal((crystals + FIRST_GIFT, true), (me.crystals, me.sees("SelectionIcon")));
        });
    }

    /// <summary>Another event's prize keeps the round open, in which the quest has nothing more to say.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void theQuestsIconLeavesWithTheLastQuestOfARound(bool isAway)
    {
        // Has a life of its own with another pair of events. The `_life` of the class takes no
        // part here.
        using var life = new EventLife("starRush", "islandQuest");
        life.sit(async me =>
        {
            await me.pickAndBegin(StarRush, IslandQuest);
            // Loses the quest at the start, so that its icon has nothing left to show but the wait
            // for the next quest.
            await EventPlayer.get<IEventsDataUpdater>().sendLevelLostRequests();
            await me.winQuickly(25);
            // In this case the sitting ends here, and the round runs out while the game is closed
            // instead of before the player's eyes.
            if (isAway)
                return;
            // 69 hours and then 4 more make the 73 of `ROUND`: the icon still waits after the
            // first part and must be gone after the second.
            me.game.world.clock.shift += TimeSpan.FromHours(69);
            await me.game.seconds(2);
            await me.openIcon(IslandQuest);
            await me.comeToRest();
            await me.game.shown("IslandQuestIcon/Wait");
            me.game.world.clock.shift += TimeSpan.FromHours(4);
            await me.game.seconds(2);
            Assert.Equal((true, false), (me.sees("StarRushIcon"), me.sees("IslandQuestIcon")));
        });
        life.away(14 * 24);
        life.sit(async me =>
        {
            await me.comeToRest();
            me.picture("after-two-weeks", 1440);
            Assert.Equal((true, false), (me.sees("StarRushIcon"), me.sees("IslandQuestIcon")));
            await me.openIcon(StarRush);
            await me.comeToRest();
            Assert.True(me.sees("SelectionIcon"));
        });
    }

    /// <summary>A gift that is opened late neither gives the climb more time nor keeps its end from the player.</summary>
    [Fact]
    public void aGiftMovesNoClockAndTheEndOfTheTimeIsShownOnce() => _life.sit(static async me =>
    {
        await me.pickAndBegin(KittyRise, IslandQuest);
        await me.winQuickly();
        me.game.world.clock.shift += TimeSpan.FromHours(30);
        await me.game.seconds(2);
        await me.openIcon(KittyRise);
        await me.comeToRest();
        // About 30 of some 68 hours are gone. Had the gift opened just before started the time
        // again, far more than 38 hours would be left.
        Assert.InRange(EventPlayer.get<IKittyRiseExpirationMonitor>().remainingSeconds, 37 * 3600, 38 * 3600);

        // 1 + 3 = 4 wins reach the second goal. The first gift was paid at the opening above, so
        // the second alone is still owed.
        await me.winQuickly(3);
        var crystals = me.crystals + SECOND_GIFT;
        // More than the 38 hours that were left at most, so the climb ends with its second gift
        // unopened.
        me.game.world.clock.shift += TimeSpan.FromHours(43);
        await me.game.seconds(2);
        await me.comeToRest();
        await me.openIcon(KittyRise);
        await me.comeToRest(() => me.sees("TimeIsOver"));
        // That was meant for the climb: nobody has read the page yet.
        await me.game.press(Key.Escape);
        await me.game.seconds(0.5f);
        Assert.True(me.sees("TimeIsOver"));
        me.picture("kitty-time-over");
        await me.comeToRest();
        Assert.Equal((crystals, false), (me.crystals, me.sees("KittyRiseIcon")));
        await me.openIcon(IslandQuest);
        await me.comeToRest();
        Assert.True(me.sees("SelectionIcon"));
    });

    /// <summary>The quest has its say first, and the game ends with it: what the server has told by then is told again.</summary>
    [Fact]
    public void theEndOfTheTimeIsToldAlsoToWhoWasGoneBeforeItsPage()
    {
        _life.sit(static async me =>
        {
            await me.pickAndBegin(KittyRise, IslandQuest);
            // Two wins pass goal 1 and stay short of goal 4, so after the first gift is opened
            // nothing is owed any more.
            await me.winQuickly(2);
            // A gift that waits would keep the climb open by itself.
            await me.openIcon(KittyRise);
            await me.comeToRest();
        });
        _life.away(ROUND);
        _life.sit(static async me =>
        {
            await me.game.shown("Failed");
            // Killed on the quest's page, which comes before the climb's: the player hasn't yet
            // been told that the time is over.
            me.kill();
        });
        // The first sitting after the kill must still tell of the end, and the one after that must
        // not tell it again.
        foreach (var isTold in new[] { true, false })
            _life.sit(async me =>
            {
                await me.comeToRest(() => me.sees("TimeIsOver"));
                Assert.Equal(isTold, me.sees("TimeIsOver"));
                await me.comeToRest();
                Assert.True(me.sees("SelectionIcon"));
            });
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void aGameThatIsKilledAtRandomPaysEachGiftOnce(ulong seed)
    {
        // The same seed gives the same kills and losses, so a failure can be played again.
        var (chance, crystals) = (new Chance(seed), 0);
        _life.sit(async me =>
        {
            await me.pickAndBegin(KittyRise, IslandQuest);
            await me.winQuickly(7);
            // The three gifts and the quest's reward, added up while none has been paid. A gift
            // lost or paid twice later makes the final balance differ.
            crystals = me.crystals + FIRST_GIFT + SECOND_GIFT + LAST_GIFT + island.rewardToApply.crystals;
            me.kill();
        });
        // Seed 1 goes on at once within the round, seed 2 after the round has run out, so payment
        // is tried on both sides of its end.
        _life.away(seed == 1 ? 0 : ROUND);
        foreach (var type in new[] { IslandQuest, KittyRise, IslandQuest })
            _life.sit(async me =>
            {
                var frames = chance.range(5, 200);
                await me.comeToRest();
                // From here the completion of the quest loses its reply at each attempt, and the
                // other commands of both events with a chance of 0.3.
                me.game.expectError("faced disconnect");
                (me.line.staysDown, me.line.loses) =
                    (true, command => command == CompleteIslandQuestEventCommand.name || isOurs(command) && chance.happens(0.3));
                // The icon may be gone if an earlier sitting got far enough to finish the event.
                if (me.sees($"{type}Icon"))
                    await me.openIcon(type);
                // Stops early once the checks are used up: with `frames` at 5, the sixth check
                // gives -1 and the kill follows.
                await me.comeToRest(() => --frames < 0);
                me.kill();
            });
        _life.sit(async me =>
        {
            await me.comeToRest();
            Assert.Equal((crystals, false, false), (me.crystals, me.sees("KittyRiseIcon"), island.joined));
        });
    }

    [Fact]
    public void aServerThatFailsHoldsNobodyAndCostsNoHistory() => _life.sit(static async me =>
    {
        foreach (var error in new[] { "completed with error", "status_code" })
            me.game.expectError(error);
        me.line.fails = static command => command == GetIslandQuestEventCommand.name;
        await me.pick(KittyRise, IslandQuest);
        for (var i = 0; i < 2; i++)
        {
            await me.game.tap("Intro/Start");
            await me.game.seconds(0.5f);
            await me.game.press(Key.Escape);
            await me.game.seconds(0.4f);
        }
        await me.comeToRest();
        await me.winQuickly(2);
        var save = EventPlayer.get<IPlayerPersistenceManager>().player.kittyRiseSaveData;
        // The history is copied with `ToList`, as comparing a list with itself would hide a change
        // made in place.
        var (history, version) = (save.history.ToList(), save.configVersion);
        me.line.fails = isOurs;
        await me.winQuickly();
        await me.openIcon(KittyRise);
        await me.comeToRest();
        // The failed request leaves the climb without data, but what the save knows of it has to
        // stay, as the next two lines check.
        Assert.Same(KittyRiseData.Empty, kitty);
        Assert.Equal(history, save.history);
        Assert.Equal(version, save.configVersion);
    });

    [Fact]
    public void onlyAFallIsShownAsOneAndARefusedEndLeavesNoQuest() => _life.sit(static async me =>
    {
        await me.pickAndBegin(KittyRise, IslandQuest);
        var condition = EventPlayer.get<EventFlowCatalogue>().create<KittyRisePenaltyFlowCondition>();
        EventPlayer.get<IPlayerPersistenceManager>().player.kittyRiseSaveData.add(kitty);
        // Shown as a fall is just the first case: progression sinks from 5 to 4 and
        // `previousLives` is below 3. Staying at 4, rising to 5, or sinking with three lives
        // before it is not.
        foreach (var (previousLives, from, to, isShown) in new[] { (2, 5, 4, true), (2, 4, 4, false), (2, 4, 5, false), (3, 5, 4, false) })
        {
            EventPlayer.get<IKittyRiseDataSetter>()
                .setData(kitty with { previousLives = previousLives, previousTotalProgression = from, totalProgression = to });
            Assert.Equal(isShown, condition.isActive());
        }
        // The first value is the cooldown of the quest just begun, read before the loop changes
        // it. With 0 the quest must stop being active.
        foreach (var cooldown in new[] { island.cooldown, 0 })
        {
            EventPlayer.get<IIslandQuestDataSetter>().setData(island with { cooldown = cooldown });
            Assert.Equal(cooldown > 0, GameSession.getModel().getValue<bool>("IslandQuest.active"));
        }
        await EventPlayer.get<IslandQuestCompleter>().complete();
        // `Same` asks for the shared `Empty` itself, not merely for equal values: a completion
        // that the server refuses clears the quest.
        Assert.Same(IslandQuestData.Empty, island);

        // What has been learnt while a reply was on its way is newer than it.
        var ending = EventPlayer.get<IslandQuestCompleter>().complete();
        var next = new IslandQuestData { id = 7 };
        // Set while the completion is still running. If the late reply were written without a look
        // at the present data, it would wipe out this state.
        EventPlayer.get<IIslandQuestDataSetter>().setData(next);
        await ending;
        Assert.Same(next, island);
    });

    private static bool isNextWinAMilestone(int level)
    {
        // Changes the climb's data for good, so whoever calls this can't rely on the earlier
        // progression. For example, 3 gives true here, as the goal lies at 4.
        EventPlayer.get<IKittyRiseDataSetter>().setData(kitty with { totalProgression = level });
        return EventPlayer.get<LiveEvents>().find(KittyRise)!.isNextWinMilestone;
    }

    private static bool isOurs(string command) => command.Contains("Kitty") || command.Contains("Island");

    /// <summary>Lets the seconds pass, and draws them as twelve pictures.</summary>
    private static async Task film(EventPlayer me, string name, float seconds)
    {
        // Numbers from 10 to 21 have two digits each, so the pictures sort in the order they were
        // taken. With 5.4 seconds, one is drawn every 0.45.
        for (var i = 10; i < 22; i++)
        {
            await me.game.seconds(seconds / 12);
            me.picture($"film-{name}-{i}");
        }
    }
}
