/*
 * Checks how pieces fall, slide diagonally, pass portals and enter the field, both in the stepwise
 * fall command and in the forecast that computes the whole fall at once. Most tests sketch a
 * field, change a cell or a piece, let it fall to rest and compare the drawing. New pieces are
 * queued beforehand as tulips and drawn as '*', which tells them from the pieces that were there.
 * Time moves only when a test advances the clock of the model, which step does after each run of
 * the command.
 */
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Algorithm;
using Velmora.Game.Match3.Fill.Fall;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Tests.Game.Match3.Engine;
using Velmora.Tests.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.Match3.Fill.Fall;

public class FallTests
{
    /// <summary>A step of the turn loop: it comes every fourth frame.</summary>
    private const double STEP = 4 / 60.0;

    /// <summary>
    /// In the third row the gap lies under a hole, so G slides in from the upper left, R drops into
    /// its place and a new piece follows on top. P could have slid in from the right just as well.
    /// </summary>
    [Theory]
    // Straight down, with new pieces on top.
    [InlineData("RYB/GMP/.Y.", "*Y*/RMB/GYP")]
    [InlineData("R/./.", "*/*/R")]
    // A hole in the field is passed diagonally; the left neighbour comes first.
    [InlineData("RYB/G P/M.R", "*YB/R P/MGR")]
    // What the column itself can bring never slides in.
    [InlineData("R.B/GYP", "R*B/GYP")]
    public void piecesFillTheGaps(string before, string after)
    {
        var level = fieldWithMarkedNewPieces(before);

        fallToRest(level);

        Assert.Equal(after.Split('/'), draw(level.levelModel));
    }

    /// <summary>
    /// A chained piece stays where it is and also shuts off the gap below it, since new pieces
    /// could only come through its cell.
    /// </summary>
    [Theory]
    [InlineData(EntityModifierTypes.ICE, "*/R/G")]
    [InlineData(EntityModifierTypes.CHAIN, "R/./G")]
    public void chainsHoldAPieceAndIceDoesNot(EntityModifierTypes cover, string after)
    {
        var level = fieldWithMarkedNewPieces("R/./G");
        level.levelModel.getCell(0, 0)!.entity!.addModifier(new EntityModifier { type = (int)cover });

        fallToRest(level);

        Assert.Equal(after.Split('/'), draw(level.levelModel));
    }

    [Fact]
    public void aWallStopsThePieceAboveIt()
    {
        var level = fieldWithMarkedNewPieces("R/./G");
        level.levelModel.getCell(0, 0)!.initCellWalls(Directions.DOWN);

        fallToRest(level);

        Assert.Equal(["R", ".", "G"], draw(level.levelModel));
    }

    /// <summary>
    /// The gap under the hole can only be reached diagonally, so it stays empty. The stars in the
    /// result are the two keys, not new pieces.
    /// </summary>
    [Fact]
    public void aKeyOnlyFallsStraight()
    {
        var level = fieldWithMarkedNewPieces("RYB/G P/M.R");
        foreach (var x in new[] { 0, 2 })
            level.entityPool.modifyEntity(level.levelModel.getCell(x, 1)!.entity!, EntityTypes.KEY, 0);

        fallToRest(level);

        Assert.Equal(["RYB", "* *", "M.R"], draw(level.levelModel));
    }

    [Fact]
    public void wallsCloseBothWaysAroundACorner()
    {
        var level = fieldWithMarkedNewPieces("RYB/G P/M.R");
        // A piece going from (0, 1) to (1, 2) can turn the corner by moving right and then down,
        // or down and then right. The wall on each of the two cells closes one of these ways, so P
        // comes from the right instead.
        foreach (var y in new[] { 1, 2 })
            level.levelModel.getCell(0, y)!.initCellWalls(Directions.RIGHT);

        fallToRest(level);

        // The piece on the left would come first.
        Assert.Equal(["RY*", "G B", "MPR"], draw(level.levelModel));
    }

    /// <summary>
    /// R could slide into the gap at (0, 1), but the generator above it fills it. The cell of the
    /// generator itself stays empty.
    /// </summary>
    [Fact]
    public void nothingSlidesInBelowAGenerator()
    {
        var level = fieldWithMarkedNewPieces(".R/.G");
        level.levelModel.getCell(0, 0)!.addModifier(new CellModifier { type = (int)CellModifierTypes.GENERATOR });

        fallToRest(level);

        Assert.Equal([".R", "*G"], draw(level.levelModel));
    }

    /// <summary>
    /// R at (0, 0) lies diagonally above the exit at (1, 1). It must go straight down all the same,
    /// because G is about to arrive there through the portal.
    /// </summary>
    [Fact]
    public void nothingSlidesIntoTheExitOfAPortalThatWillDeliver()
    {
        var level = fieldWithMarkedNewPieces("R /Y./GB");
        var model = level.levelModel;
        connect(model, (0, 2), (1, 1));

        fallToRest(level);

        Assert.Equal(["* ", "RG", "YB"], draw(model));
    }

    [Fact]
    public void aCaughtIngredientFallsNoFurther()
    {
        var level = fieldWithMarkedNewPieces("R/.");
        level.levelModel.getCell(0, 0)!.entity!.behaveComponent.setIsCatchedByIngredientCatcherFlag(true);

        fallToRest(level);

        Assert.Equal(["R", "."], draw(level.levelModel));
    }

    [Fact]
    public void aBlockedCellIsFilledOnceItIsFree()
    {
        var level = fieldWithMarkedNewPieces("R/G/.");
        var cell = level.levelModel.getCell(0, 2)!;
        cell.blockCellForAWhile(new CellBlockInitiatorInfo(CellBlockInitiatorInfo.BlockedBy.Bonus), BlockPurpose.ALL, 0.4f);

        // Five steps are a third of a second, so the block of 0.4 seconds still holds.
        step(level, 5);
        Assert.Null(cell.entity);
        fallToRest(level);

        Assert.Equal(["*", "R", "G"], draw(level.levelModel));
    }

    /// <summary>
    /// B enters the portal first and lands lowest, so the right column keeps the order of the left
    /// one, which refills from the top.
    /// </summary>
    [Fact]
    public void aPortalCarriesPiecesOneByOne()
    {
        // The left column ends in a portal that feeds the right one.
        var level = fieldWithMarkedNewPieces("R./G./B.");
        var model = level.levelModel;
        connect(model, (0, 2), (1, 0));

        fallToRest(level);

        Assert.Equal(["*R", "*G", "*B"], draw(model));
    }

    /// <summary>
    /// With one fall door in the field, the top row no longer lets pieces in and stays empty, while
    /// the cell of the door is filled.
    /// </summary>
    [Fact]
    public void onlyFallDoorsLetPiecesInWhereThereAreAny()
    {
        var level = fieldWithMarkedNewPieces("../R./GB");
        level.levelModel.getCell(1, 1)!.addModifier(new CellModifier { type = (int)CellModifierTypes.FALL_DOOR });

        fallToRest(level);

        Assert.Equal(["..", "R*", "GB"], draw(level.levelModel));
    }

    [Fact]
    public void aFallingPieceCountsAsFallingUntilItHasLanded()
    {
        var level = fieldWithMarkedNewPieces("R/./.");
        var piece = level.levelModel.getCell(0, 0)!.entity!;
        var fall = level.command<PFallDownCommand>();

        // In the model the piece moves a cell with each step, so after two it already belongs to
        // the bottom cell while it still counts as falling. Code that needs a landed piece has to
        // ask isFalling, not only look at the cell.
        for (var i = 0; i < 2; i++)
        {
            fall.execute(null, null);
            level.levelModel.clock.advance(STEP);
        }
        Assert.Equal(piece, level.levelModel.getCell(0, 2)!.entity);
        Assert.True(piece.behaveComponent.isFalling);

        for (var i = 0; i < 3; i++)
        {
            fall.execute(null, null);
            level.levelModel.clock.advance(STEP);
        }
        Assert.False(piece.behaveComponent.isFalling);
    }

    [Fact]
    public void theForecastNamesEveryPieceThatWillEnterAndWhereItLands()
    {
        var level = fieldWithMarkedNewPieces("R./G./B.");

        var plan = level.create<FullFallDownCalculatorComponent>().executeFallCalculation(true);

        // The keys number the new pieces in the order in which they enter. The first falls to the
        // bottom, and each later one starts a step later and lands a cell higher.
        Assert.Equal(["0", "1", "2"], plan.entityFallPositionData.Keys);
        Assert.Equal([(1, 2), (1, 1), (1, 0)], plan.entityFallPositionData.Values.Select(data => (data.endFallPosition.x, data.endFallPosition.y)));
        Assert.Equal([0, 1, 2], plan.entityFallPositionData.Values.Select(data => data.stepToStartFall));
        Assert.Equal(4, plan.fallStepIndex);
    }

    /// <summary>
    /// A block in the middle of a column does not hold up the forecast. A blocked entry lets
    /// nothing out of the left column, and a blocked exit keeps B where it is, so the right column
    /// is fed diagonally from the left one.
    /// </summary>
    [Theory]
    [InlineData(0, 1, "*R/*G/*B")]
    [InlineData(0, 2, "R./G./B.")]
    [InlineData(1, 0, "*./R*/BG")]
    public void theForecastPassesBlocksExceptAtPortals(int x, int y, string after)
    {
        var level = fieldWithMarkedNewPieces("R./G./B.");
        var model = level.levelModel;
        connect(model, (0, 2), (1, 0));
        model.getCell(x, y)!.blockCell(new CellBlockInitiatorInfo(CellBlockInitiatorInfo.BlockedBy.Bonus), BlockPurpose.ALL);

        level.create<FullFallDownCalculatorComponent>().executeFallCalculation(true);

        Assert.Equal(after.Split('/'), draw(model));
    }

    /// <summary>
    /// R goes in at the bottom, comes out at the top and falls again without end, so the
    /// calculation has to stop by itself.
    /// </summary>
    [Fact]
    public void aForecastOfPiecesThatGoRoundInCirclesEnds()
    {
        var level = fieldWithMarkedNewPieces("./R");
        var model = level.levelModel;
        connect(model, (0, 1), (0, 0));

        Assert.InRange(level.create<FullFallDownCalculatorComponent>().executeFallCalculation(true).fallStepIndex, 1, 1000);
    }

    /// <summary>
    /// With a circle the two positions trade roles: pieces go in at (1, 2), come out at (1, 0) and
    /// fall back to the entry. Without one they go in at (0, 2) and come out at (2, 0).
    /// </summary>
    [Theory]
    [InlineData(1, 0, 1, 2, true)]
    [InlineData(0, 2, 2, 0, false)]
    public void aPortalThatFeedsItselfIsFoundAndOtherwiseClosed(int inX, int inY, int outX, int outY, bool isCircle)
    {
        // Pieces come out above the place where they go in, or in another column.
        var (entry, exit) = isCircle ? ((outX, outY), (inX, inY)) : ((inX, inY), (outX, outY));
        var description = LevelSketch.build(10, [LevelSketch.collect(Target.CollectTypes.RED_GEM, 9)], "...", "...", "...", "...");
        addPortal(description, entry, exit, true);
        addPortal(description, exit, entry, false);

        // The finder reads only the description of the level; the field below gets the same portal
        // separately.
        Assert.Equal(isCircle, PortalCircleFinder.hasCircle(description));

        var level = new FieldOnlyLevel(FieldSketch.build("R.R", "YGY", "BMB", "PRP"));
        connect(level.levelModel, entry, exit);
        step(level, 200);
        Assert.DoesNotContain(level.levelModel.getAllCells(), cell => cell.entity == null || cell.entity.behaveComponent.isFalling);
        // A portal that feeds itself has lost its data by now, which lets the column fill and come
        // to rest. Any other portal keeps it.
        Assert.Equal(isCircle, level.levelModel.getCell(entry)!.portalAdditionalData == null);
    }

    private static void connect(LevelModel model, GridPosition entry, GridPosition exit)
    {
        // Each end names the other as its supporter, so both have to be set together.
        model.getCell(entry)!.portalAdditionalData = new PortalAdditionalData { isInType = true, supporterPosition = new SimpleVectorInt(exit.x, exit.y) };
        model.getCell(exit)!.portalAdditionalData = new PortalAdditionalData { isInType = false, supporterPosition = new SimpleVectorInt(entry.x, entry.y) };
    }

    private static void addPortal(LevelVO level, (int x, int y) at, (int x, int y) other, bool isInType)
    {
        var cell = Array.Find(level.gameField!, cell => cell.gridPosition == at)!;
        var portal = new PortalAdditionalData { isInType = isInType, supporterPosition = new SimpleVectorInt(other.x, other.y) };
        cell.modifiers = [new CellModifier { type = (int)CellModifierTypes.PORTAL, portalData = portal }];
    }

    /// <summary>A field whose new pieces are tulips, which no sketch has, so that they can be told apart.</summary>
    private static FieldOnlyLevel fieldWithMarkedNewPieces(string field)
    {
        var level = new FieldOnlyLevel(FieldSketch.build(field.Split('/')));
        // Each column gets 50 tulips, more than any test here uses up in falling to rest.
        level.howFillTheFieldDecisionMaker.setFutureFallingGems(Enumerable.Range(0, level.levelModel.levelSize.x)
            .ToDictionary(column => column, _ => Enumerable.Repeat(new GFF_NewEntityData((int)EntityTypes.TULIP, 0, 0), 50).ToList()));
        return level;
    }

    private static void step(FieldOnlyLevel level, int steps)
    {
        var fall = level.command<PFallDownCommand>();
        for (var i = 0; i < steps; i++)
        {
            fall.execute(null, null);
            level.levelModel.clock.advance(STEP);
        }
    }

    /// <summary>
    /// Forty steps are about 2.7 seconds of game time.
    /// </summary>
    private static void fallToRest(FieldOnlyLevel level) => step(level, 40);

    private static string[] draw(LevelModel model) => [.. FieldSketch.draw(model).Select(row => row.Replace('#', '*'))];
}
