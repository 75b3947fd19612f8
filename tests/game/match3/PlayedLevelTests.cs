using Velmora.Engine;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Tests.Game.Match3.Engine;
using Xunit;

namespace Velmora.Tests.Game.Match3;

/// <summary>Whole levels, with every rule of the game and a player who takes the hint.</summary>
public class PlayedLevelTests
{
    [Fact]
    public void everyTurnEndsOnAFullFieldAtRest()
    {
        for (var seed = 1u; seed <= 20; seed++)
        {
            var level = new LevelController(new LoneLevel(LevelSketch.build(15, [LevelSketch.collect(Target.CollectTypes.RED_GEM, 999)],
                [.. Enumerable.Repeat(".........", 9)])), new Chance(seed));
            level.startLevel();
            var turns = 0;
            while (level.levelHistory.countOfMoves > 0 && level.currentStatus == SessionStatus.PLAY)
            {
                rest(level);
                Assert.All(level.levelModel.getAllCells(), cell => Assert.NotNull(cell.entity));
                var hint = level.levelModel.hintCombination;
                if (hint.switchCell == null)
                    break;
                turns++;
                level.commandFlowController.switchEntities(hint.switchCell, hint.targetCell);
            }
            Assert.True(turns > 5, $"seed {seed}: {turns} turns");
        }
    }

    private static void rest(LevelController level)
    {
        for (var frame = 0; frame < 60 * 60; frame++)
        {
            if (frame > 30 && level.levelModel.isGameFieldStable() && level.commandFlowController.isWaitingUserInput())
                return;
            level.onFixedStep();
            level.onFrame(1 / 60f);
        }
        Assert.Fail("The field never came to rest.");
    }
}
