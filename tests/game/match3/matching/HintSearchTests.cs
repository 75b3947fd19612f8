using Velmora.Engine;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Matching.Moves;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Tests.Game.Match3.Engine;
using Velmora.Tests.Game.Match3.Model;
using Velmora.Tools.Bot;
using Xunit;

namespace Velmora.Tests.Game.Match3.Matching;

public class HintSearchTests
{
    [Theory]
    // A plain move: the pieces where they stand now, and where the moving one goes.
    [InlineData("RBR/BRB/GYG", "SIMPLE RED (0,0) (2,0) (1,1) > (1,0)")]
    [InlineData("RRBR/GYGY", "SIMPLE RED (0,0) (1,0) (3,0) > (2,0)")]
    // Stronger shapes first, whatever the colour.
    [InlineData("RRBR/GYRG/PMPM", "ROCKET_H RED (0,0) (1,0) (3,0) (2,1) > (2,0)")]
    [InlineData("RRGRYY/YYRYGB", "ROCKET_H RED (0,0) (1,0) (3,0) (2,1) > (2,0)")]
    [InlineData("BBGBB/YYBYY", "RAINBOW BLUE (0,0) (1,0) (3,0) (4,0) (2,1) > (2,0)")]
    // Among equals the one that reaches lowest.
    [InlineData("RBR/BRB/GYG/RPR/PRP", "SIMPLE RED (0,3) (2,3) (1,4) > (1,3)")]
    // Two bonuses side by side come before everything, a lone one after everything.
    [InlineData("RBRbv/BRBGY", "NONE NONE (3,0) (4,0) > (4,0)")]
    [InlineData("RBRbG/BRBGv", "SIMPLE RED (0,0) (2,0) (1,1) > (1,0)")]
    [InlineData("RBg/GYR", "NONE NONE (2,0) >")]
    // A rainbow needs somebody to be swapped with.
    [InlineData("r B/GYR", "NONE NONE (0,0) >")]
    [InlineData("r B/ YR", null)]
    [InlineData("RBG/GYR", null)]
    public void findsTheBestMove(string field, string? expected)
    {
        var level = new FieldOnlyLevel(FieldSketch.build(field.Split('/')));

        var found = level.command<SearchMatchesCommand>().findBestMove();

        Assert.Equal(expected, found ? describe(level.levelModel.hintCombination) : null);
        if (!found)
            Assert.Empty(level.levelModel.hintCombination.cells);
    }

    /// <summary>Else a field on which only such a move is left would be reshuffled.</summary>
    [Fact]
    public void aPieceOfAllColoursMakesAMove()
    {
        var model = FieldSketch.build("RBG", "GYR");
        model.getCell(1, 0)!.entity!.subtype = (int)GemColors.MULTICOLOR;

        Assert.True(new FieldOnlyLevel(model).command<SearchMatchesCommand>().findBestMove());
    }

    [Theory]
    // A rocket that reaches the last one wins, but not where two are left; a bomb reaches two cells far, a glider everywhere.
    [InlineData("RBRPG/BRBGY/GhYPB", Target.CollectTypes.YELLOW_GEM, 1, "NONE NONE (1,2) >")]
    [InlineData("RBRPG/BRBGY/GhYPB", Target.CollectTypes.YELLOW_GEM, 2, "SIMPLE RED (0,0) (2,0) (1,1) > (1,0)")]
    [InlineData("RBRPG/BRBGb/GBYGB", Target.CollectTypes.YELLOW_GEM, 1, "NONE NONE (4,1) >")]
    [InlineData("RBRGY/BRBGB/gPBGB", Target.CollectTypes.YELLOW_GEM, 1, "NONE NONE (0,2) >")]
    public void aBonusThatWinsTheLevelComesBeforeAllOthers(string field, Target.CollectTypes goal, int left, string expected)
    {
        var level = new FieldOnlyLevel(FieldSketch.build(field.Split('/')));
        var targets = level.levelModel.targets = new LevelTargets(level.levelModel);
        targets.setTargetDataByType(targets.createTargetByType(Target.Types.COLLECT, (int)goal), left, 0, 6);

        level.command<SearchMatchesCommand>().findBestMove();

        Assert.Equal(expected, describe(level.levelModel.hintCombination));
    }

    /// <summary>The rocket passes the one thing that is left. A blow takes one layer.</summary>
    [Theory]
    [InlineData(Target.RemoveTypes.WOOD_BOX, 1, true)]
    [InlineData(Target.RemoveTypes.WOOD_BOX, 2, false)]
    [InlineData(Target.RemoveTypes.ICE, 1, true)]
    [InlineData(Target.RemoveTypes.ICE, 2, false)]
    public void aBonusIsSaidToWinOnlyWhereOneBlowIsEnough(Target.RemoveTypes goal, int layers, bool wins)
    {
        var level = new FieldOnlyLevel(FieldSketch.build("RBRPG", "BRBGY", "GhYPB"));
        var targets = level.levelModel.targets = new LevelTargets(level.levelModel);
        targets.setTargetDataByType(targets.createTargetByType(Target.Types.REMOVE, (int)goal), 1, 0, 6);
        var cell = level.levelModel.getCell(3, 2)!;
        if (goal == Target.RemoveTypes.ICE)
            cell.entity!.addModifier(new EntityModifier { type = (int)EntityModifierTypes.ICE, hp = layers });
        else
            cell.addModifier(new CellModifier { type = (int)CellModifierTypes.WOOD_BOX, hp = layers });

        level.command<SearchMatchesCommand>().findBestMove();

        Assert.Equal(wins, describe(level.levelModel.hintCombination) == "NONE NONE (1,2) >");
    }

    /// <summary>A lone bonus is shown before a match only where it wins. Here it is taken, whatever the level has grown by then.</summary>
    [Fact]
    public void whoTakesTheBonusThatIsSaidToWinHasWon()
    {
        var taken = 0;
        foreach (var number in LevelRun.findLevels().Where(static number => number % 11 == 5))
        {
            using var world = new World();
            var level = new RunningLevel(LevelRun.readLevel(number));
            var (player, moves) = (new CarefulPlayer(level.model, new Chance((ulong)number)), new MoveFinder(level.controller));
            var search = level.controller.commandRunner.getCommand<SearchMatchesCommand>();
            for (level.run(3); canPlay(level) && moves.find() is { Count: > 0 } offer; level.run(4))
            {
                search.findBestMove();
                if (level.model.hintCombination.cells is not [var bonus] || search.findAllPossibleCombinations().Count == 0)
                {
                    var move = player.choose(offer);
                    make(level, move.cell, move.partner);
                    continue;
                }
                make(level, bonus, null);
                level.run(8);
                taken++;
                Assert.True(level.controller.isWinPending || level.controller.currentStatus == SessionStatus.WIN,
                    $"Level {number}: {bonus.entity} at {bonus.positionInModel} left {level.model.targets!.countTargets()}");
            }
        }
        Assert.True(taken > 5, $"Only {taken}");

        static bool canPlay(RunningLevel level) =>
            level.controller.currentStatus == SessionStatus.PLAY && !level.controller.isWinPending && level.controller.levelHistory.countOfMoves > 0;

        static void make(RunningLevel level, Cell cell, Cell? partner)
        {
            level.controller.cellTouchHandler(cell, partner == null ? (0, 0) : partner.positionInModel - cell.positionInModel);
            if (partner == null)
                level.controller.cellTouchHandler(cell, (0, 0));
        }
    }

    [Fact]
    public void aCoveredBonusIsNoMove()
    {
        var level = new FieldOnlyLevel(FieldSketch.build("RBg", "GYR"));
        level.levelModel.getCell(2, 0)!.entity!.addModifier(new EntityModifier { type = (int)EntityModifierTypes.ICE });

        Assert.False(level.command<SearchMatchesCommand>().findBestMove());
    }

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(0.2, 0, 0)]
    [InlineData(0.1, 0.3, 0.2)]
    public void knowsWhetherAMoveExists(double holes, double walls, double ice)
    {
        var chance = new Chance(7);
        var withMove = 0;
        for (var i = 0; i < 300; i++)
        {
            var level = new FieldOnlyLevel(RandomFields.create(chance, 5, 4, 6, holes, walls, ice));

            var found = level.command<SearchMatchesCommand>().findBestMove();

            Assert.Equal(hasMove(level), found);
            if (!found)
                continue;
            withMove++;
            var hint = level.levelModel.hintCombination;
            Assert.NotEmpty(RandomFields.matchesAfterSwap(level, hint.switchCell!, hint.targetCell!));
        }
        Assert.InRange(withMove, 30, 290);
    }

    [Fact]
    public void aRestingFieldIsSearchedWithoutAllocating()
    {
        var level = new FieldOnlyLevel(RandomFields.create(new Chance(3), 9, 9, 6));
        var hints = level.command<SearchMatchesCommand>();
        var searcher = level.create<FieldCombinationSearcher>();
        var comparer = level.create<CombinationComparer>();
        search();
        search();

        Assert.Equal(0, Memory.takenBy(() =>
        {
            for (var i = 0; i < 100; i++)
                search();
        }));

        void search()
        {
            hints.findBestMove();
            comparer.compareAndNormalizeRawCombination(searcher.findAllRawCombinations());
        }
    }

    private static bool hasMove(FieldOnlyLevel level)
    {
        var walls = level.create<WallInCombinationChecker>();
        var model = level.levelModel;
        foreach (var cell in model.getAllCells())
            foreach (var way in new GridPosition[] { (1, 0), (0, 1) })
                if (model.getCell(cell.positionInModel + way) is { } other
                    && cell.entity!.canBeSwiched() && other.entity!.canBeSwiched()
                    && !walls.hasWallBetween(cell.positionInModel.x, cell.positionInModel.y, other.positionInModel.x, other.positionInModel.y, model)
                    && RandomFields.matchesAfterSwap(level, cell, other).Count > 0)
                    return true;
        return false;
    }

    private static string describe(Combination hint) =>
        $"{hint.type} {hint.color} {string.Join(' ', hint.cells.Select(cell => cell.positionInModel))} > {hint.targetCell?.positionInModel}".TrimEnd();
}
