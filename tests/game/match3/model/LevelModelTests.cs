/*
 * Checks the questions a field model answers about its cells: neighbours, rows of bits, the
 * prevalent colour, whether it is at rest, what stops a swap and how a trial fall is undone.
 * Fields are drawn with FieldSketch, then changed directly through covers, flags and blocks. Time
 * passes only when a test advances the model's clock, so timed blocks end at a known point. The
 * last test measures that repeated questions allocate no memory.
 */
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.Match3.Model;

public class LevelModelTests
{
    [Fact]
    public void cellsAreFoundInsideTheFieldOnly()
    {
        var model = FieldSketch.build("RYB", "G M", "PPR");

        // Both a place beyond the edge and the hole drawn as a space at (1, 1) give null, not an
        // exception.
        Assert.Null(model.getCell(-1, 0));
        Assert.Null(model.getCell(3, 0));
        Assert.Null(model.getCell(1, 1));
        // The hole is left out of the row, so the index in the result is not the column.
        Assert.Equal([(0, 1), (2, 1)], model.getRow(1).Select(cell => (cell.positionInModel.x, cell.positionInModel.y)));
        Assert.Equal(8, model.getAllCells().Length);
        // The sides without a cell may be present with a null value, hence the filter before the
        // keys are compared.
        Assert.Equal(
            [NeigbourCellPosition.right, NeigbourCellPosition.down],
            model.getAllNeighbourCells(model.getCell(0, 0)!).Where(pair => pair.Value != null).Select(pair => pair.Key));
    }

    [Fact]
    public void neighboursStandAtThePlaceOfTheirOffset()
    {
        var model = FieldSketch.build("RYB", "GMM", "PPR");

        var corner = model.fieldAnalyst.getNeighborCellsAsArray(model, (0, 0), needDiagonal: true, needDirect: false);

        // The array keeps its eight places even when direct neighbours are not wanted; unused ones
        // are null. A caller can therefore tell the direction from the index, and (1, 1) as seen
        // from (0, 0) stands at index 2.
        Assert.Equal(8, corner.Length);
        Assert.Equal([model.getCell(1, 1)], corner.Where(cell => cell != null));
        Assert.Equal(2, Array.FindIndex(corner, cell => cell != null));
    }

    [Fact]
    public void rowsOfBitsShowWhatCanBeMatched()
    {
        var model = FieldSketch.build("YYYR", "RRYR", "RRRR");
        model.getCell(0, 1)!.addModifier(new CellModifier { type = (int)CellModifierTypes.COLORED_WALL });
        model.getCell(1, 1)!.entity!.addModifier(new EntityModifier { type = (int)EntityModifierTypes.WINDOW });
        model.getCell(2, 2)!.entity!.behaveComponent.setIsLogicFallingFlag(true);

        // Bit x stands for column x. The top row has red in column 3 only, which gives 8. In the
        // middle row the coloured wall and the window take out columns 0 and 1, which leaves 8. In
        // the bottom row the falling piece in column 2 is missing, so 1 + 2 + 8 = 11.
        Assert.Equal([8, 8, 11], model.createRows(GemColors.RED));
        // The wall and the window in the middle row give 1 + 2 = 3. A falling piece cannot be
        // matched, yet it does not count as unmovable.
        Assert.Equal([0, 3, 0], model.getUnmovablePartOfGamefield());
        // Blue has no piece here, so it gets no entry. The red bits together reach from column 0
        // to column 3 over three rows.
        var (color, field) = Assert.Single(model.transformGameFieldToBitwiseGameFields([GemColors.BLUE, GemColors.RED]));
        Assert.Equal((GemColors.RED, 0, 0, 4, 3),
            (color, field.firstNotEmptyColumn, field.firstNotEmptyRow, field.maxColumns, field.maxRows));
    }

    [Fact]
    public void mostFrequentColourIsTheOneMetFirstOfEquals()
    {
        var model = FieldSketch.build("BBR", "RRB", "YYG");

        // Blue and red both have three pieces, and blue is met first.
        Assert.Equal(GemColors.BLUE, model.fieldAnalyst.getPrevalentColorOnField(model, [])![0].entity!.gemColor);
        // The colours in the list are left out of the count.
        Assert.Equal(GemColors.RED, model.fieldAnalyst.getPrevalentColorOnField(model, [GemColors.BLUE])![0].entity!.gemColor);

        // Its cell is cleared in a moment.
        model.getCell(0, 0)!.destroyEntity();
        // The blue piece being destroyed no longer counts, which leaves two blue against three
        // red.
        Assert.Equal(GemColors.RED, model.fieldAnalyst.getPrevalentColorOnField(model, [])![0].entity!.gemColor);
    }

    [Fact]
    public void fieldIsAtRestWhenNothingMovesAndNoEntryIsEmpty()
    {
        var model = FieldSketch.build("R.", "GB");
        var cell = model.getCell(0, 0)!;
        cell.blockCellForAWhile(new CellBlockInitiatorInfo(CellBlockInitiatorInfo.BlockedBy.Shuffle), BlockPurpose.ALL, 0.1f);
        // One blocked cell is enough to keep the field from being ready.
        Assert.False(model.fieldAnalyst.checkGameFieldIsReadyToFill(model));

        model.clock.advance(0.1);
        // The cell at (1, 0) is still empty, but that does not matter to this question.
        Assert.True(model.fieldAnalyst.checkGameFieldIsReadyToFill(model));
        model.activeBonusCounter = 1;
        Assert.False(model.fieldAnalyst.checkGameFieldIsReadyToFill(model));

        // Set by hand, since activeBonusCounter is still 1 and the check above would answer no.
        model.fieldAnalyst.setGameFieldReadyToFill(true);
        model.fieldAnalyst.checkGameFieldOnFilled(model, didPlayerMakeFirstMove: false);
        // Before the first move the empty cell in the top row is not waited for; after it, the
        // same cell makes the field unstable.
        Assert.True(model.isGameFieldStable());
        model.fieldAnalyst.checkGameFieldOnFilled(model, didPlayerMakeFirstMove: true);
        Assert.False(model.isGameFieldStable());
    }

    [Fact]
    public void anExitThroughWhichNothingCanComeWaitsForNoPiece()
    {
        var model = FieldSketch.build("R.", "GB");
        // The empty cell becomes the exit of a portal whose other end is the cell of the green gem
        // at (0, 1).
        model.getCell(1, 0)!.portalAdditionalData =
            new PortalAdditionalData { isInType = false, supporterPosition = new SimpleVectorInt(0, 1) };
        model.fieldAnalyst.checkGameFieldOnFilled(model, didPlayerMakeFirstMove: true);
        Assert.False(model.fieldAnalyst.isGameFieldFilled);

        // A wall on the lower side of the entrance shuts the way in, so the exit counts as filled
        // although it is empty.
        model.getCell(0, 1)!.initCellWalls(Directions.DOWN);
        model.fieldAnalyst.checkGameFieldOnFilled(model, didPlayerMakeFirstMove: true);
        Assert.True(model.fieldAnalyst.isGameFieldFilled);
    }

    [Fact]
    public void nothingFallsAfterAnIngredientUntilItIsGone()
    {
        var model = FieldSketch.build("R");
        var cell = model.getCell(0, 0)!;
        cell.entity = FieldSketch.piece(model, EntityTypes.INGREDIENT, 1);

        model.collectIngredient(cell);

        Assert.Null(cell.entity);
        // The piece is gone at once, but the cell stays closed to falling pieces until the clock
        // has moved on.
        Assert.True(cell.getBlockStatus(BlockPurpose.FALLING));
        model.clock.advance(0.21);
        Assert.False(cell.getBlockStatus(BlockPurpose.FALLING));
    }

    [Theory]
    [InlineData(false, "nothing")]
    [InlineData(false, "ice")]
    [InlineData(true, "window")]
    [InlineData(true, "box")]
    [InlineData(true, "falling")]
    [InlineData(true, "closed for falling")]
    [InlineData(true, "closed for matching")]
    [InlineData(true, "going off")]
    public void whatKeepsACellFromBeingSwapped(bool expected, string what)
    {
        var model = FieldSketch.build("b");
        var cell = model.getCell(0, 0)!;
        var blocker = new CellBlockInitiatorInfo(CellBlockInitiatorInfo.BlockedBy.Bonus);
        // The row "nothing" has no case and leaves the bomb as it is. Ice has one and still does
        // not stop a swap, unlike the window.
        switch (what)
        {
            case "ice": cell.entity!.addModifier(new EntityModifier { type = (int)EntityModifierTypes.ICE }); break;
            case "window": cell.entity!.addModifier(new EntityModifier { type = (int)EntityModifierTypes.WINDOW }); break;
            case "box": cell.addModifier(new CellModifier { type = (int)CellModifierTypes.WOOD_BOX }); break;
            case "falling": cell.entity!.behaveComponent.setIsTweenFallingFlag(true); break;
            case "closed for falling": cell.blockCell(blocker, BlockPurpose.FALLING); break;
            case "closed for matching": cell.blockCell(blocker, BlockPurpose.MATCHING); break;
            case "going off": cell.entity!.behaveComponent.setIsBonusActivatedFlag(true); break;
        }

        Assert.Equal(expected, cell.isCellObstacleToSwitch());
    }

    [Fact]
    public void trialFallIsTakenBack()
    {
        var model = FieldSketch.build("RY");
        var cell = model.getCell(0, 0)!;
        var red = cell.entity!;
        red.addModifier(new EntityModifier { type = (int)EntityModifierTypes.ICE });
        cell.addModifier(new CellModifier { type = (int)CellModifierTypes.PARQUET });
        var copies = new CellCopy?[2, 1];
        foreach (var each in model.getAllCells())
        {
            // Holds the same piece and not a duplicate, which is why its covers and flags are
            // stored separately below.
            var copy = new CellCopy { entityCopy = each.entity };
            copy.setCellModifiersCopy(each.getAllModifiers());
            copy.setEntityModifiersCopy(each.getAllEntityModifiers());
            copy.setEntityBehaveComponent(each.entity!.behaveComponent);
            copies[each.positionInModel.x, 0] = copy;
        }

        // These four changes stand in for a trial fall: a flag, a hit on a cover, a lost floor and
        // an emptied cell. Each has its own assertion after the return.
        red.behaveComponent.setIsDestroyedFlag(true);
        red.damageModifier(EntityModifierTypes.ICE);
        cell.removeModifier(CellModifierTypes.PARQUET);
        cell.entity = null;
        model.returnGamefieldBeforeFallDownCalculations(copies);

        Assert.Same(red, cell.entity);
        Assert.False(red.behaveComponent.isDestroyed);
        Assert.True(red.hasModifier(EntityModifierTypes.ICE));
        Assert.True(cell.hasParquet());
    }

    [Fact]
    public void askingTheFieldAllocatesNothing()
    {
        var model = FieldSketch.build("RYB", "GMM", "PPR");
        // One round beforehand keeps the cost of first use out of the measurement.
        ask();
        Assert.Equal(0, Memory.takenBy(() =>
        {
            for (var i = 0; i < 100; i++)
                ask();
        }));

        void ask()
        {
            foreach (var cell in model.getAllCells())
            {
                // The chain stops at the first true, so the field has only plain gems to let the
                // later questions be reached.
                _ = cell.isCellObstacleToSwitch() || cell.hasBonus() || cell.isBlockingSearchOnly() || cell.getHigestModifier() != null;
                _ = model.getNeighborCells(cell.positionInModel, true, true).Count;
            }
            _ = model.fieldAnalyst.checkGameFieldIsReadyToFill(model);
        }
    }
}
