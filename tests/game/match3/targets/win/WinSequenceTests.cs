using Velmora.Engine;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Game.Match3.Targets.Win;
using Velmora.Tests.Game.Match3.Engine;
using Xunit;

namespace Velmora.Tests.Game.Match3.Targets.Win;

public class WinSequenceTests
{
    private static readonly string[] _field = ["RYBGMPR", "GGYGBPM", "YBRYMGB", "BMPRYBG", "RYBGMPR", "GMPRYBb"];

    /// <summary>Two moves that meet in one cell become one bonus; with this chance that happens so often.</summary>
    private const int doublePicks = 1;

    private int _ends;

    [Theory]
    [InlineData(1, 0)]
    [InlineData(8, 7)]
    public void everyMoveThatIsLeftBecomesABonusThatGoesOff(int moves, int left)
    {
        var (level, player) = win(moves);
        Assert.Equal(left, level.levelHistory.countOfMoves);
        var fired = 0;
        level.commandRunner.getCommand<PConvertAndExplodeCommand>(CommandTypes.P_CONVERT_AND_EXPLODE)!.bonusBehaviourRunner.onActivateBonus += _ => fired++;

        run(level, 120);

        Assert.Equal(1, _ends);
        Assert.Equal(0, level.levelHistory.countOfMoves);
        // The bomb of the field, and the moves; two of them can meet in one cell.
        Assert.True(fired > left / 2, $"{fired} bonuses");
        Assert.All(level.levelModel.getAllCells(), cell => Assert.True(cell.hasEntity() && !cell.hasBonus()));
        Assert.Equal(10 * fired, player.crystals);
        Assert.Equal(player.crystals, level.levelHistory.crystalsAward);
    }

    /// <summary>Whenever the player skips: what has been paid, what stands on the field and what is still to come is never less than was promised.</summary>
    [Fact]
    public void skippingLosesNoCrystalAtAnyMoment()
    {
        const int promised = 10 * (7 + 1);
        var skipped = 0;
        for (var moment = 0; moment < 60; moment++)
        {
            _ends = 0;
            var (level, player) = win(moves: 8);
            run(level, 1 + moment * 0.21);
            var command = level.commandRunner.getCommand<WinAnimationCommand>(CommandTypes.WIN_ANIMATION_COMMAND)!;
            if (command.currentState is WinFlowState.ReadyToStart or WinFlowState.WinflowEnded)
                continue;
            skipped++;
            var expected = player.crystals + command.estimateRewardAmount();

            command.skipWinflow();
            command.skipWinflow();
            run(level, 3);

            Assert.Equal(1, _ends);
            Assert.Equal(expected, player.crystals);
            Assert.Equal(player.crystals, level.levelHistory.crystalsAward);
            Assert.True(player.crystals >= promised - 10 * doublePicks, $"{player.crystals} crystals after a skip at {moment} in {command.currentState}");
        }
        Assert.True(skipped > 30, $"only {skipped} skips");
    }

    [Fact]
    public void aLevelThatIsLeftDuringTheSequenceIsNotSkippedAfterwards()
    {
        var (level, player) = win(moves: 8);
        run(level, 1.5);
        var command = level.commandRunner.getCommand<WinAnimationCommand>(CommandTypes.WIN_ANIMATION_COMMAND)!;
        level.endLevel();
        var before = player.crystals;

        command.skipWinflow();

        Assert.Equal((0, before), (_ends, player.crystals));
    }

    [Fact]
    public void piecesThatCarryMovesAreClearedFirstAndBringNone()
    {
        var (level, _) = win(moves: 3, field => field.entity = new LevelEntity
        {
            type = (int)EntityTypes.ADDITIONAL_MOVES,
            subtype = 5,
            modifiers = [new Modifier { type = (int)EntityModifierTypes.ICE, hp = 2 }],
        });
        run(level, 120);
        Assert.Equal(1, _ends);
        Assert.Equal(0, level.levelHistory.countOfMoves);
        Assert.DoesNotContain(level.levelModel.getAllCells(), cell => cell.entity!.isAdditionalMovesBonus());
    }

    /// <summary>A level of which the first move reaches the goal, right after it.</summary>
    private (LevelController level, SuppliedLevel player) win(int moves, Action<LevelCell>? change = null)
    {
        var description = LevelSketch.build(moves, [LevelSketch.collect(Target.CollectTypes.GREEN_GEM, 3)], _field);
        change?.Invoke(Array.Find(description.gameField!, cell => (cell.x, cell.y) == (0, 5))!);
        var player = new SuppliedLevel(description) { crystalsForBonus = 10 };
        var level = new LevelController(player, new Chance(5));
        level.winFlowEnded += () => _ends++;
        level.startLevel();
        run(level, 0.2);
        level.cellTouchHandler(level.levelModel.getCell(2, 1)!, (1, 0));
        while (level.currentStatus != SessionStatus.WIN)
            run(level, 0.1);
        return (level, player);
    }

    private static void run(LevelController level, double seconds)
    {
        for (var frame = 0; frame < seconds * 60; frame++)
        {
            level.onFixedStep();
            level.onFrame(1 / 60f);
        }
    }
}
