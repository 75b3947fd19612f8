/*
 * Plays whole turns on a fixed field and checks what they cost, what they earn and how a level
 * ends. Most tests start a RunningLevel, touch cells or call the controller, let time run, and
 * then read the moves, status, popups and events. Several lean on the swap of 2 1 with 2 0, which
 * lines up three reds in the top row. Rows count downwards, so a swipe up is (0, -1).
 */
using Velmora.Engine;
using Velmora.Game.Core.Events;
using Velmora.Game.Level.Contexts;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Tests.Game.Match3.Elements;
using Xunit;

namespace Velmora.Tests.Game.Match3.Engine;

public class TurnLoopTests
{
    /// <summary>Swiping the red gem at 2 1 up makes a row of three.</summary>
    private static readonly string[] _field = ["RRYBG", "YGRYB", "BMGMY", "GYBGM", "MBYRB"];

    /// <summary>
    /// The goal of 100 reds is out of reach by default, so a test does not end in a win by chance.
    /// </summary>
    private static RunningLevel start(int moves = 5, int reds = 100) =>
        new(LevelSketch.build(moves, [LevelSketch.collect(Target.CollectTypes.RED_GEM, reds)], _field));

    [Fact]
    public void aFrozenPieceThatComesIntoTheSelectedCellStaysThere()
    {
        var level = start();
        level.run(0.2);
        level.tap(2, 1);
        // The ice comes after the first tap, when 2 1 is already selected. The second tap would
        // otherwise make the matching swap and leave 4 moves.
        level.cell(2, 1).entity!.addModifier(new EntityModifier { type = (int)EntityModifierTypes.ICE, hp = 1 });
        level.tap(2, 0);
        level.run(3);
        Assert.Equal(5, level.controller.levelHistory.countOfMoves);
    }

    [Theory]
    [InlineData(EntityTypes.GEM, 4)]
    [InlineData(EntityTypes.COOKIE, 5)]
    [InlineData(EntityTypes.INGREDIENT, 5)]
    [InlineData(EntityTypes.ADDITIONAL_MOVES, 5)]
    public void aRainbowSwapsOnlyWithWhatItCanCollect(EntityTypes partner, int movesLeft)
    {
        var description = LevelSketch.build(5, [LevelSketch.collect(Target.CollectTypes.RED_GEM, 100)], ["rRYBG", .. _field[1..]]);
        // Index 1 is the cell at 1 0, right beside the rainbow, because the sketch lists cells row
        // by row.
        description.gameField![1].entity = new LevelEntity { type = (int)partner, subtype = 1 };
        var level = new RunningLevel(description);
        level.run(0.2);
        level.swipe(0, 0, (1, 0));
        Assert.Equal(movesLeft, level.controller.levelHistory.countOfMoves);
    }

    [Fact]
    public void thePlayerIsRemindedWhenFiveMovesAreLeft()
    {
        var level = start(moves: 8).controller;
        var events = new EventManager(static _ => true);
        var reminder = new NMovesReminderContext(() => level, events);
        events.invoke(GameSceneEvents.PlayerMadeFirstMove);
        // ToList walks the lazy Select in order, so showAnimation is read right after each count
        // is set.
        Assert.Equal([false, false, true], new[] { 7, 6, 5 }.Select(moves =>
        {
            level.levelHistory.setMovesCount(moves);
            return reminder.showAnimation;
        }).ToList());
    }

    [Fact]
    public void stepComesEveryFourthFrame()
    {
        var level = start();
        level.run(1);
        // One second is 60 frames, and 60 / 4 = 15.
        Assert.Equal(15, level.controller.commandFlowController.stepCounter);
    }

    [Theory]
    [InlineData(60)]
    [InlineData(30)]
    public void aFieldKeepsItsPaceWhateverTheFrameRate(int frameRate)
    {
        using var world = new World();
        world.clock.targetFrameRate = frameRate;
        var controller = start().controller;
        new SceneObject("Runner").add<LevelRunner>().levelController = controller;
        // Four seconds pass at either rate, in 240 or 120 frames. At 15 steps a second that makes
        // 60, with one step of leeway.
        for (var frame = 0; frame < 4 * frameRate; frame++)
            world.frame();
        Assert.InRange(controller.commandFlowController.stepCounter, 59, 60);
    }

    [Fact]
    public void hintComesWithTheFortiethStepOfRest()
    {
        var level = start();
        var hints = (HintManager)level.controller.hintManager;
        var flow = level.controller.commandFlowController;
        // Goes frame by frame to stop just as step 39 comes. The 6 frames after it are enough for
        // step 40, which is at most 4 frames away.
        while (flow.stepCounter < 39)
            level.run(1 / 60.0);
        Assert.Empty(hints.shownCells);
        level.run(0.1);
        Assert.NotEmpty(hints.shownCells);
    }

    [Fact]
    public void matchingSwapSpendsOneMoveAndCounts()
    {
        var level = start();
        var turns = 0;
        level.controller.commandFlowController.onTurnEnded += () => turns++;

        level.swipe(2, 1, (0, -1));

        Assert.Equal(4, level.controller.levelHistory.countOfMoves);
        // Just the three reds of the row count towards the goal.
        Assert.Equal(3, level.model.targets!.levelTargets[0].currentCount);
        Assert.Equal(1, turns);
        Assert.All(level.model.getAllCells(), cell => Assert.NotNull(cell.entity));
        Assert.True(level.model.isGameFieldStable());
        Assert.True(level.controller.commandFlowController.isWaitingUserInput());
    }

    [Fact]
    public void swapWithoutMatchGoesBackAndCostsNothing()
    {
        var level = start();
        var red = level.cell(0, 0).entity;

        level.swipe(0, 0, (0, 1), 0.1);

        // After 0.1 seconds the model has the red gem at its old place, yet the cell is still
        // blocked for switching. The block must be gone half a second later.
        Assert.Same(red, level.cell(0, 0).entity);
        Assert.True(level.cell(0, 0).getBlockStatus(BlockPurpose.SWITCHING));
        level.run(0.5);
        Assert.False(level.cell(0, 0).getBlockStatus(BlockPurpose.SWITCHING));
        Assert.Equal(5, level.controller.levelHistory.countOfMoves);
        Assert.Empty(level.controller.levelHistory.switchHistory.getSwitchPairs());
    }

    [Theory]
    [InlineData("wall")]
    [InlineData("chain")]
    [InlineData("key")]
    [InlineData("edge")]
    public void refusedSwapMovesNothing(string obstacle)
    {
        // The swap tried here would match on the plain field, so only the obstacle can stop it. It
        // is tried by swipe and then by two taps.
        var level = start();
        var moving = level.cell(2, 1);
        var target = level.cell(2, 0);
        if (obstacle == "wall")
            target.initCellWalls(Directions.DOWN);
        else if (obstacle == "chain")
            level.controller.entityPool.addEntityModifierInGame(target.entity!, EntityModifierTypes.CHAIN, 1);
        else if (obstacle == "key")
            target.entity!.type = (int)EntityTypes.KEY;
        var before = target.entity;

        // For the edge, the swipe starts in the top row and points out of the field.
        level.swipe(2, obstacle == "edge" ? 0 : 1, (0, -1), 1);
        level.tap(2, 1);
        level.tap(2, 0);
        level.run(1);

        if (obstacle != "edge")
            Assert.Same(before, target.entity);
        // In the edge case nothing stands between the two cells, so the taps make a real swap and
        // spend a move.
        Assert.Equal(obstacle == "edge" ? 4 : 5, level.controller.levelHistory.countOfMoves);
        Assert.NotNull(moving.entity);
    }

    [Fact]
    public void secondTapSetsOffBonusButNoRainbow()
    {
        var level = start();
        level.controller.entityPool.modifyEntity(level.cell(4, 4).entity!, EntityTypes.BONUS, (int)BonusTypes.BOMB);
        level.controller.entityPool.modifyEntity(level.cell(0, 4).entity!, EntityTypes.BONUS, (int)BonusTypes.RAINBOW);

        level.tap(0, 4);
        level.tap(0, 4);
        level.run(1);
        Assert.Equal(5, level.controller.levelHistory.countOfMoves);

        // Keeps hold of the piece itself, so the check does not depend on what the cell holds
        // after the taps.
        var bomb = level.cell(4, 4).entity!;
        level.tap(4, 4);
        level.tap(4, 4);
        // No time has run since the second tap: the bonus is set off and the move is spent within
        // the touch itself.
        Assert.True(bomb.isBonusActive);
        Assert.Equal(4, level.controller.levelHistory.countOfMoves);
    }

    [Fact]
    public void withOneMoveLeftSecondSwapIsRefused()
    {
        var level = start(moves: 1);
        // Both swaps are asked for before a frame runs, so the second meets the first still under
        // way. The count must stop at 0.
        level.controller.commandFlowController.switchEntities(level.cell(2, 1), level.cell(2, 0));
        level.controller.commandFlowController.switchEntities(level.cell(3, 3), level.cell(3, 4));
        level.run(3);

        Assert.Equal(0, level.controller.levelHistory.countOfMoves);
        Assert.Equal(["PreFailPopup"], level.popups);
        Assert.True(level.controller.fieldClicklHandler.getClickBlockingState());
    }

    [Fact]
    public void boughtMovesLetTheGameGoOnSixTimes()
    {
        var level = start(moves: 1);
        for (var pack = 0; pack < 6; pack++)
        {
            // Starting each round from 0 makes the 5 that follow the pack's own moves.
            level.controller.levelHistory.setMovesCount(0);
            level.controller.movesEnded();
            level.controller.onAddMoves();
            Assert.Equal(5, level.controller.levelHistory.countOfMoves);
            Assert.Equal(SessionStatus.PLAY, level.controller.currentStatus);
        }
        // After six packs the seventh end is final: the level fails instead of waiting for another
        // purchase.
        level.controller.movesEnded();

        Assert.Equal(SessionStatus.FAIL, level.controller.currentStatus);
        Assert.Equal("FailPopup", level.popups[^1]);
    }

    [Fact]
    public void boughtMovesAreWorthSomethingOnAFieldWithoutAMove()
    {
        var level = start(moves: 1);
        var flow = level.controller.commandFlowController;
        // Spends the only move first, so that the colours set next are not disturbed by falling
        // pieces.
        level.swipe(2, 1, (0, -1));
        // Every colour lies too far from its like.
        foreach (var cell in level.model.getAllCells())
            cell.entity!.subtype = (cell.positionInModel.x + 2 * cell.positionInModel.y) % 5 + 1;
        Assert.False(flow.searchMatchesCommandTest());

        // The moves are bought while no swap is possible. Five seconds later the field must offer
        // one, or they would be worthless.
        level.controller.onAddMoves();
        level.run(5);

        Assert.True(flow.searchMatchesCommandTest());
        Assert.Equal(SessionStatus.PLAY, level.controller.currentStatus);
    }

    [Fact]
    public void moreSwapsAtOnceThanMovesAreRefused()
    {
        var level = start(moves: 2);
        // Bombs make each of the three swaps a valid move without needing a match of colours.
        foreach (var (x, y) in new[] { (0, 2), (2, 2), (4, 2) })
            level.controller.entityPool.modifyEntity(level.cell(x, y).entity!, EntityTypes.BONUS, (int)BonusTypes.BOMB);

        foreach (var x in new[] { 0, 2, 4 })
            level.controller.commandFlowController.switchEntities(level.cell(x, 2), level.cell(x, 3));
        level.run(0.3);

        // Three swaps are asked for with two moves: 2 - 2 = 0, and the third must not take the
        // count to -1.
        Assert.Equal(0, level.controller.levelHistory.countOfMoves);
    }

    [Fact]
    public void aBonusLevelIsWonWhenItsMovesAreSpent()
    {
        var description = LevelSketch.build(1, [LevelSketch.collect(Target.CollectTypes.RED_GEM, 100)], _field);
        // The controller is built by hand, since RunningLevel has its own surroundings and could
        // not mark the level as a bonus one.
        using var level = new LevelController(new SuppliedLevel(description) { isBonusLevel = true }, new Chance(1), new PlainCommands());
        var (wins, popups) = (0, new List<string>());
        level.onLevelComplete += _ => wins++;
        level.onShowPopup += popups.Add;
        level.startLevel();
        level.cellTouchHandler(level.levelModel.getCell(2, 1)!, (0, -1));
        for (var frame = 0; frame < 600; frame++)
        {
            level.onFixedStep();
            level.onFrame(1 / 60f);
        }
        // The goal of 100 reds is far from met, so the win comes from spending the single move.
        // The 600 frames give it ten seconds.
        Assert.Equal(1, wins);
        Assert.Empty(popups);
    }

    [Fact]
    public void aMoveIsPraisedForItsOwnMatchesOnly()
    {
        var level = start();
        var matches = new List<int>();
        level.controller.showComboMessage += matches.Add;
        level.run(0.2);
        // A high count left from before the move: if it were included, the message would tell more
        // than 100 instead of at most 20.
        level.controller.matchesInARow = 100;
        level.swipe(2, 1, (0, -1));
        Assert.InRange(Assert.Single(matches), 1, 20);
    }

    [Fact]
    public void aTapFarAwaySelectsThePieceThere()
    {
        var level = start();
        level.run(0.2);
        level.tap(4, 4);
        // 2 1 is no neighbour of 4 4, so this tap moves the selection instead of trying a swap.
        // The next tap then makes the match and costs one move.
        level.tap(2, 1);
        level.tap(2, 0);
        level.run(3);
        Assert.Equal(4, level.controller.levelHistory.countOfMoves);
    }

    [Fact]
    public void nothingSpreadsAfterAReshuffle()
    {
        var level = new DrawnLevel("", "G Y G Y M W", "M P R B P Y", "R R B R G M", "B G Y P M G");
        level.rest();
        // Five moves pass with the wallpaper untouched, which makes it due to spread.
        for (var move = 0; move < 5; move++)
            level.controller.levelHistory.nextMoveStarted();
        // Reports that no swap is possible, which brings on the reshuffle.
        level.controller.commandFlowController.onSearchMatchesCommandComplete(false);
        level.rest();
        Assert.Equal(1, level.count(static cell => cell.hasModifier(CellModifierTypes.WALLPAPER)));
        // Run directly, the command does spread the wallpaper. So the single layer counted before
        // was held back, not unable to grow.
        level.controller.commandRunner.runCommand(CommandKinds.P_ADD_WALLPAPER);
        level.run(1);
        Assert.True(level.count(static cell => cell.hasModifier(CellModifierTypes.WALLPAPER)) > 1);
    }

    [Fact]
    public void anAttemptIsLostOnce()
    {
        var level = start();
        var losses = 0;
        level.controller.onLevelFailed += () => losses++;
        level.controller.levelLost();
        // Leaving after the loss, and losing again, must not raise the event a second time.
        level.controller.exitLevel();
        level.controller.levelLost();
        Assert.Equal(1, losses);

        // A restart begins a new attempt, which can be lost in its turn.
        level.controller.restartLevelHandler();
        level.controller.levelLost();
        Assert.Equal(2, losses);
    }

    [Fact]
    public void lastMoveThatReachesTheGoalWins()
    {
        var level = start(moves: 1, reds: 3);
        var wins = 0;
        var ends = 0;
        level.controller.onLevelComplete += _ => wins++;
        level.controller.winFlowEnded += () => ends++;

        // Eight seconds leave room for the whole win flow, whose end is counted apart from the win
        // itself.
        level.swipe(2, 1, (0, -1), 8);

        Assert.Equal((1, 1), (wins, ends));
        Assert.Equal(SessionStatus.WIN, level.controller.currentStatus);
        // The move count reaches 0 as well, but the goal met by that move wins over the offer of
        // more moves.
        Assert.Empty(level.popups);
        Assert.False(level.controller.commandFlowController.isWorking());
    }

    [Fact]
    public void levelPlayedAgainBeginsAfresh()
    {
        var level = start(moves: 1, reds: 3);
        level.swipe(2, 1, (0, -1), 8);

        // Restarts from a finished win, so the counters, the goal and the status have old values
        // to clear.
        level.controller.restartLevelHandler();

        Assert.Equal(SessionStatus.PLAY, level.controller.currentStatus);
        Assert.Equal(1, level.controller.levelHistory.countOfMoves);
        Assert.Equal(-1, level.controller.levelHistory.currentMoveIndex);
        Assert.Equal(0, level.model.targets!.levelTargets[0].currentCount);
        Assert.False(level.controller.didPlayerMakeFirstMove);
        // The red gem was matched away in the first round, so its return shows that the drawn
        // field is back. The same swipe can then win again.
        Assert.True(level.cell(0, 0).entity!.isCurrentColor(GemColors.RED));
        level.swipe(2, 1, (0, -1), 8);
        Assert.Equal(SessionStatus.WIN, level.controller.currentStatus);
    }

    [Fact]
    public void levelWhoseFieldCannotBeReshuffledIsLost()
    {
        var level = start();
        // With each piece frozen, there is neither a swap nor a piece to shuffle.
        foreach (var cell in level.model.getAllCells())
            level.controller.entityPool.addEntityModifierInGame(cell.entity!, EntityModifierTypes.ICE, 1);

        level.controller.commandFlowController.checkForMoves();

        level.run(1);

        Assert.Equal(SessionStatus.FAIL, level.controller.currentStatus);
        Assert.False(level.controller.commandFlowController.isWorking());
    }

    [Fact]
    public void leavingWhileTheWinIsOnItsWayPaysNothing()
    {
        var level = start(moves: 3, reds: 3);
        var wins = 0;
        level.controller.onLevelComplete += _ => wins++;
        level.swipe(2, 1, (0, -1), 0);
        // Advances one frame at a time to stop as soon as the win is pending, before it is paid
        // out.
        while (!level.controller.isWinPending)
        {
            level.controller.onFrame(1 / 60f);
            level.controller.onFixedStep();
        }

        level.controller.exitLevel();
        // Gives the pending win five seconds in which it could still arrive. The status stays
        // PLAY, so leaving counts as neither a win nor a fail here.
        level.run(5);

        Assert.Equal(0, wins);
        Assert.Equal(SessionStatus.PLAY, level.controller.currentStatus);
    }
}
