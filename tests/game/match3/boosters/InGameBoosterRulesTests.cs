using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Tests.Game.Match3.Elements;
using Xunit;
using static Velmora.Game.Match3.Boosters.InGameBoosterTypes;
using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Tests.Game.Match3.Boosters;

public class InGameBoosterRulesTests
{
    [Theory]
    [InlineData("=R", true, "")]
    [InlineData("=2R", true, "PARQUET1")]
    [InlineData("=R~2", true, "GEM ICE1 PARQUET1")]
    [InlineData("R+", true, "GEM")]
    [InlineData("=c", true, "")]
    [InlineData("=c3", true, "COOKIE PARQUET1")]
    [InlineData("=#2", true, "PARQUET1 WOOD_BOX1")]
    [InlineData("$R", true, "")]
    [InlineData("!2", true, "PENCIL1")]
    [InlineData("=2'", true, "PARQUET1")]
    [InlineData("=b", true, "BONUS PARQUET1")]
    [InlineData("=r", true, "BONUS")]
    [InlineData("=i", false, "INGREDIENT PARQUET1")]
    [InlineData("@'", false, "STONE1")]
    [InlineData("'", false, "")]
    public void theHammerStrikesWhatLiesOnTopAndIsSpentOnlyThen(string cell, bool isSpent, string left)
    {
        var level = around(cell);
        level.controller.activateBooster(HAMMER, level[2, 2], null);

        Assert.Equal((left, isSpent ? 1 : 0, 0), (describe(level[2, 2]), spent(level), level.model.activeBonusCounter));
        Assert.Equal((isSpent, false), (level.controller.didPlayerMakeFirstMove,
            level.controller.fieldClicklHandler.getClickBlockingState()));
    }

    /// <summary>The second row holds nothing that a blow would change: clocks, and a box in full bloom that waits for the other.</summary>
    [Theory]
    [InlineData(HAMMER, 2, 1, false)]
    [InlineData(HAMMER, 0, 1, false)]
    [InlineData(HAMMER, 2, 2, true)]
    [InlineData(TRAIN, 2, 1, false)]
    [InlineData(TRAIN, 2, 2, true)]
    [InlineData(FIREWORKS, 2, 1, true)]
    public void aBoosterStaysInTheHandWhereItWouldDoNothing(InGameBoosterTypes type, int x, int y, bool wouldAct)
    {
        var level = new DrawnLevel(
            "", ". . . . . .", "i i % i i i", ". . %3 . . .", ". . . . . .", ". . . . . .", ". . . . . .");
        Assert.Equal(wouldAct, BoosterAim.wouldAct(type, level[x, y]));
        if (type != HAMMER)
            return;
        use(level, type, (x, y));
        Assert.Equal(wouldAct ? 1 : 0, spent(level));
    }

    [Fact]
    public void theHammerIsNotSpentOnABonusThatCannotGoOffYet()
    {
        var level = around("b");
        level[2, 2].entity!.setAsImmuneForDamageForAWhile(1);
        level.controller.activateBooster(HAMMER, level[2, 2], null);
        Assert.Equal(0, spent(level));

        level.run(1.1);
        use(level, HAMMER, (2, 2));
        Assert.Equal((1, false), (spent(level), level[2, 2].hasBonusOfType(BonusTypes.BOMB)));
    }

    [Theory]
    [InlineData("R", "B", true, true)]
    [InlineData("b", "B", true, true)]
    [InlineData("c", "=B", true, true)]
    [InlineData("R", "R", true, false)]
    [InlineData("R", "qR3", true, false)]
    [InlineData("b", "h", true, false)]
    [InlineData("c", "c2", true, false)]
    [InlineData("R", "B+", false, false)]
    [InlineData("R", "#", false, false)]
    [InlineData("R>", "B", false, false)]
    [InlineData("R", "<B", false, false)]
    public void theGloveTriesWhatIsFreeAndMovesWhatIsDifferent(string left, string right, bool tries, bool moves)
    {
        var level = new DrawnLevel("", "G Y G Y", $"M {left} {right} M", "P G P G", "G P G P");
        var pieces = (level[1, 1].entity, level[2, 1].entity);
        Assert.Equal(tries, BoosterAim.wouldAct(GLOVE, level[1, 1], level[2, 1]));
        use(level, GLOVE, (1, 1), (2, 1));

        Assert.Equal(pieces, moves ? (level[2, 1].entity, level[1, 1].entity) : (level[1, 1].entity, level[2, 1].entity));
        Assert.Equal((moves ? 1 : 0, 50), (spent(level), level.controller.levelHistory.countOfMoves));
    }

    [Fact]
    public void fourThatTheGloveLinesUpMakeARocketWhereItMoved()
    {
        var level = new DrawnLevel("", "G Y G Y M", "M P R B P", "R R B R G");
        use(level, GLOVE, (2, 1), (2, 2));
        Assert.True(level[2, 2].entity!.isRocket());
    }

    [Theory]
    [InlineData(TRAIN, 0.51)]
    [InlineData(FIREWORKS, 0.39)]
    public void aWaveRunsFromTheTouchedCellOverItsLineAndThroughItsWalls(InGameBoosterTypes type, double thirdCellAt)
    {
        string[] line = ["#2", "R~2", "=2B<>^_", "-", "c3", "#2"];
        var level = new DrawnLevel("", type == TRAIN
            ? ["G Y G Y G _Y", string.Join(' ', line), "M P M P M ^P"]
            : [.. line.Select((cell, y) => $"{"GY"[y % 2]}> {cell} <{"MP"[y % 2]}")]);
        Cell at(int i) => type == TRAIN ? level[i, 1] : level[1, i];
        List<(Cell cell, double time, string left)> hits = [];
        level.controller.ingameBoosterDamageMonitor!.onCellDamaged += (_, _, hit) => hits.Add((hit, level.model.clock.now, describe(hit)));
        use(level, type, at(2).positionInModel);

        Assert.Equal([(at(2), "PARQUET1"), (at(1), "GEM ICE1"), (at(0), "WOOD_BOX1"), (at(4), "COOKIE"), (at(5), "WOOD_BOX1")],
            hits.Select(hit => (hit.cell, hit.left)));
        Assert.Equal(thirdCellAt, hits[^1].time, 0.035);
        Assert.All(hits,
            hit => Assert.DoesNotContain(level.model.getNeighborCells(hit.cell.positionInModel, false, false),
                next => CommonUseMethods.isWallOnPath(hit.cell, next)));

        use(level, type, at(0).positionInModel);
        Assert.Equal((2, false, false), (spent(level), at(0).hasModifier(WOOD_BOX), at(5).hasModifier(WOOD_BOX)));
    }

    [Fact]
    public void aLevelThatABoosterWinsTakesNoFurtherOneAndStaysClosed()
    {
        var description = DrawnLevel.describe("remove WOOD_BOX", "G Y G Y M", "# P R B P", "R G B R G");
        description.LT = [description.LT![0]];
        var player = new LoneLevel(description);
        using var level = new LevelController(player, new Velmora.Engine.Chance(1));
        level.startLevel();
        level.activateBooster(TRAIN, level.levelModel.getCell(0, 1)!, null);
        for (var frame = 0; frame < 60; frame++)
        {
            level.onFixedStep();
            level.onFrame(1 / 60f);
            level.activateBooster(HAMMER, level.levelModel.getCell(4, 2)!, null);
        }
        Assert.Equal((1, SessionStatus.WIN, true),
            (player.spentBoosters, level.currentStatus, level.fieldClicklHandler.getClickBlockingState()));
    }

    [Theory]
    [InlineData(false, 1, 1)]
    [InlineData(true, 1, 0)]
    [InlineData(false, 0, 0)]
    public void aLevelWhoseGoalsAreReachedOrMovesUsedUpTakesNoBooster(bool isWon, int moves, int expected)
    {
        var description = DrawnLevel.describe("remove WOOD_BOX", "G Y G Y M", "# P R B P", "R R B R G");
        description.LT = [description.LT![0]];
        var level = new DrawnLevel(description);
        if (isWon)
            level.matchBeside(0, 1, GemColors.RED);
        level.controller.levelHistory.setMovesCount(moves);

        level.controller.activateBooster(HAMMER, level[4, 2], null);
        Assert.Equal((expected, SessionStatus.PLAY, isWon), (spent(level), level.controller.currentStatus, level.controller.isWinPending));
    }

    [Theory]
    [InlineData(HAMMER)]
    [InlineData(GLOVE)]
    public void piecesThatAreBeingSwappedAreLeftAlone(InGameBoosterTypes type)
    {
        var level = new DrawnLevel("", "G Y G Y M", "M P R B P", "R R B R G");
        level.swipe(2, 1, (0, 1));
        level.controller.activateBooster(type, level[2, 1], level[1, 1]);
        Assert.Equal((0, false), (spent(level), level.controller.isBoosterRunning));
    }

    [Fact]
    public void aGloveWhosePieceIsDestroyedUnderItIsNotSpentAndFreesTheField()
    {
        var level = around("R");
        level.controller.activateBooster(GLOVE, level[2, 2], level[1, 2]);
        level[2, 2].tryToDamage(GemColors.NONE, EntityExplosionTypes.BOMB, false);
        level.model.removeDestroyedEnities();
        level.rest();
        Assert.Equal((0, true), (spent(level), level.controller.canUseBooster));
    }

    [Fact]
    public void anIngredientThatTheGloveCarriesOverACatcherIsCollected()
    {
        var level = new DrawnLevel("collect INGREDIENT_1 2", "G Y G Y", "M i uB M", "P G Y G", "R R B R");
        use(level, GLOVE, (1, 1), (2, 1));
        Assert.Equal((1, false), (spent(level), level[2, 1].hasIngredient()));
    }

    [Fact]
    public void theHammerBreaksTheWallsAroundItsCell()
    {
        var level = new DrawnLevel("", "G _Y G Y", "M> B<>^_ <R P", "P ^G Y G", "R R B R");
        use(level, HAMMER, (1, 1));
        Assert.Equal(1, spent(level));
        Assert.DoesNotContain(level.model.getNeighborCells((1, 1), false, false), next => CommonUseMethods.isWallOnPath(level[1, 1], next));
    }

    [Theory]
    [InlineData(HAMMER)]
    [InlineData(TRAIN)]
    public void aStatueThatABoosterUncoversComesOut(InGameBoosterTypes type)
    {
        var level = new DrawnLevel("", "- G Y G Y", "S(1x1)# - - - -", "- R R B R", "- M P R P");
        use(level, type, (0, 1));
        Assert.False(level[0, 1].hasModifier(HIDDEN_STATUE));
    }

    [Theory]
    [InlineData("b", "")]
    [InlineData("b~2", "BONUS ICE1")]
    public void aWaveSetsOffABonusUnlessItIsCovered(string cell, string left)
    {
        var level = new DrawnLevel("", $"{cell} - P G Y G Y", "- - - M P R P", "- - - R R B R");
        var bonus = level[0, 0].entity;
        var blasts = 0;
        level.controller.bonusDamageMonitor!.onCellDamaged += (_, _, _) => blasts++;
        level.controller.activateBooster(FIREWORKS, level[0, 0], null);
        level.rest();
        Assert.Equal(left, level[0, 0].hasBonus() && level[0, 0].entity == bonus ? describe(level[0, 0]) : "");
        Assert.Equal(left == "", blasts > 0);
    }

    /// <summary>The pieces of a column would fall from under the wave.</summary>
    [Fact]
    public void aFireworkHitsEachPieceOfItsColumnOnce()
    {
        var level = new DrawnLevel("", "c2 - G Y G Y M", "c2 - M P R P Y", "c2 - R R B R G", "c2 - B G Y P M",
            "c2 - G Y G B P", "R - M P Y P M");
        level.controller.activateBooster(FIREWORKS, level[0, 5], null);
        level.rest();
        Assert.Equal([1, 1, 1, 1, 1], level.model.getAllCells()
            .Where(static cell => cell.hasCookie()).Select(static cell => cell.entity!.hp));
    }

    [Fact]
    public void aBoosterEndsNoTurnAndSoNothingSpreads()
    {
        var level = new DrawnLevel("", "G Y G Y M W", "M P R B P Y", "R R B R G M", "B G Y P M G");
        var turns = 0;
        level.controller.commandFlowController.onTurnEnded += () => turns++;
        level.rest();
        var before = (turns, level.count(static cell => cell.hasModifier(WALLPAPER)));
        use(level, HAMMER, (0, 0));
        Assert.Equal(before, (turns, level.count(static cell => cell.hasModifier(WALLPAPER))));
        Assert.Equal(1, spent(level));
    }

    [Fact]
    public void theDiceShufflesWhatIsFreeAndLeavesABomb()
    {
        var level = new DrawnLevel("", "R Y B G M P", "B G R~ P R Y", "=R Y # G M c", "M P R Y B G", "R Y B G M P");
        var (iced, cookie, colours) =
            (level[2, 1].entity, level[5, 2].entity, level.model.getAllCells().Select(cell => cell.entity?.gemColor).ToList());
        InGameBoosterCommandReturnValue? result = null;
        level.controller.commandRunner.runCommand(CommandKinds.USE_DICE, answer => result = answer);
        Assert.NotEqual(colours, level.model.getAllCells().Select(cell => cell.entity?.gemColor));
        Assert.Equal(colours.Order(), level.model.getAllCells().Select(cell => cell.entity?.gemColor).Order());
        level.run(0.72);

        Assert.True(result is { isSucess: true });
        Assert.Equal((iced, cookie, 1, 0),
            (level[2, 1].entity, level[5, 2].entity, level.count(cell => cell.hasBonusOfType(BonusTypes.BOMB)), spent(level)));
        level.rest();
    }

    /// <summary>Whatever is hit, the turn ends without a move, and the hammer is spent exactly when something has changed.</summary>
    [Theory]
    [InlineData("R * v h g b r i i2 c c3 n n3 a5 o e tw k qR3 y R~ R~2 R+ R+2 Rw b~ i~ ' R<>^_ /")]
    [InlineData("= =2 : \"2 O C W =W u V(4) S(1x1)= S(1x1)#")]
    [InlineData("# #3 $R $B2 % %3 !3 K K2 @ &1 &1(3) Q D12 E(7) LR2(b,h|v) JB(3c2,2b) ZR12(1x1) A(NUTS_2,3) U H3 F3(2) F3")]
    public void everyBoosterBearsEveryKindOfCell(string kinds) =>
        Assert.All(kinds.Split(' '), kind => Assert.All(Enum.GetValues<InGameBoosterTypes>(), type =>
        {
            var level = around(kind);
            // Large elements also have cells that only point to their first one.
            foreach (var cell in (Cell[])[level[2, 2], level[3, 3], level[2, 2]])
            {
                var (before, spentBefore) = (fingerprint(level), spent(level));
                level.controller.activateBooster(type, cell, level[1, 2].isNonDiagonalNeighboarOf(cell) ? level[1, 2] : level[4, 3]);
                var hasChanged = fingerprint(level) != before;
                level.rest();

                Assert.True(level.controller.canUseBooster && level.controller.levelHistory.countOfMoves >= 50
                    && level.model.activeBonusCounter == 0);
                if (type != GLOVE)
                    Assert.Equal(type != HAMMER || hasChanged ? 1 : 0, spent(level) - spentBefore);
            }
        }));

    private static DrawnLevel around(string cell) =>
        new("", ". . . . . .", ". . . . . .", $". M {cell} . . .", ". . . . . .", ". . . . . .", ". . . . . .");

    private static int spent(DrawnLevel level) => ((LoneLevel)level.controller.surroundings).spentBoosters;

    private static void use(DrawnLevel level, InGameBoosterTypes type, GridPosition at, GridPosition? to = null)
    {
        level.controller.activateBooster(type, level.model.getCell(at)!, to == null ? null : level.model.getCell(to.Value));
        level.rest();
    }

    private static string fingerprint(DrawnLevel level) =>
        string.Join('|', level.model.getAllCells().Select(cell => (describe(cell), cell.entity?.hp, cell.entity?.isBonusActive)));

    private static string describe(Cell cell) => string.Join(' ', (string[])
    [
        .. cell.entity is { } piece && !piece.isDestroyed()
            ? [piece.entityType.ToString(), .. piece.getAllModifiers().Select(cover => $"{(EntityModifierTypes)cover.type}{cover.hp}")]
            : (string[])[],
        .. cell.getAllModifiers().Where(element => element.type != (int)INITIAL_GENERATION_BLOCKER)
            .Select(element => $"{(CellModifierTypes)element.type}{element.hp}").Order(),
    ]);
}
