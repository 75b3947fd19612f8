/*
 * Tests elements that react to hits in their own way: some choose by colour or blast, and some act
 * as a group or count only once in a while. Most tests sketch a bare model, place modifiers in row
 * 0 with put and call tryToDamage themselves, without a whole level. Time passes only when they
 * advance the clock of the model, so delays can be checked on both sides of their limit. Between
 * separate blasts setCellsReadyForDamage has to be called, or the second would still belong to the
 * first. The last test needs a drawn level, since it makes a swap.
 */
using Velmora.Game.Match3.Model;
using Velmora.Tests.Game.Match3.Model;
using Xunit;
using static Velmora.Game.Match3.Model.CellModifierTypes;
using static Velmora.Game.Match3.Model.EntityExplosionTypes;

namespace Velmora.Tests.Game.Match3.Elements;

public class SpecialDamageTests
{
    /// <summary>
    /// Each element starts with 3, so 2 means that the hit was taken and 3 that it was refused. The
    /// two MULTICOLOR rows differ: the box refuses a blue match, while the bottle takes it. A bomb
    /// harms the coloured box only directly, not from a neighbouring cell, even in the right
    /// colour.
    /// </summary>
    [Theory]
    [InlineData(COLORED_WOOD_BOX, GemColors.RED, GemColors.RED, COMBINATION, true, 2)]
    [InlineData(COLORED_WOOD_BOX, GemColors.RED, GemColors.BLUE, COMBINATION, true, 3)]
    [InlineData(COLORED_WOOD_BOX, GemColors.MULTICOLOR, GemColors.BLUE, COMBINATION, true, 3)]
    [InlineData(COLORED_WOOD_BOX, GemColors.RED, GemColors.NONE, BOMB, false, 2)]
    [InlineData(COLORED_WOOD_BOX, GemColors.RED, GemColors.RED, BOMB, true, 3)]
    [InlineData(BOTTLE, GemColors.RED, GemColors.BLUE, COMBINATION, true, 3)]
    [InlineData(BOTTLE, GemColors.MULTICOLOR, GemColors.BLUE, COMBINATION, true, 2)]
    [InlineData(CHEST, GemColors.NONE, GemColors.NONE, BOMB, false, 3)]
    [InlineData(CHEST, GemColors.NONE, GemColors.NONE, KEY_CHEST, false, 2)]
    public void someElementsChooseWhatHitsThem(
        CellModifierTypes type, GemColors color, GemColors hit, EntityExplosionTypes blast, bool isNeighbor, int left)
    {
        var model = FieldSketch.build("...");
        var cell = put(model, type, 0, hp: 3, color);
        // The colour is given both to the modifier and to the data of the bottle, so that one body
        // serves all rows.
        cell.bottleAdditionalData = new Cell.BottleAdditionalData { color = color };
        cell.tryToDamage(hit, blast, isNeighbor);
        Assert.Equal(left, cell.getModifierHitPoints(type));
    }

    [Fact]
    public void pencilsTakeEveryHitAndStay()
    {
        var model = FieldSketch.build("...");
        var cell = put(model, PENCIL, 0, hp: 2);
        var told = 0;
        cell.tryCollectTarget += (_, data) => told += data.type == CellData.DamageType.PENCIL ? 1 : 0;
        // One hit more than the pencil has points, with no step between them: each must still be
        // told, and the pencil must stay.
        for (var i = 0; i < 3; i++)
            cell.tryToDamage(GemColors.NONE, BOMB, false);
        Assert.Equal(3, told);
        Assert.True(cell.hasModifier(PENCIL));
    }

    [Fact]
    public void flowerBoxesWaitForEachOther()
    {
        var model = FieldSketch.build("....");
        var (first, second) = (put(model, CellModifierTypes.FLOWER_BOX, 0, hp: 1), put(model, CellModifierTypes.FLOWER_BOX, 3, hp: 2));
        first.tryToDamage(GemColors.NONE, BOMB, false);
        // The hit on the first box takes nothing from its last point, because the second still has
        // 2.
        Assert.Equal(1, first.getModifierHitPoints(CellModifierTypes.FLOWER_BOX));
        second.tryToDamage(GemColors.NONE, BOMB, false);
        // The hit brings the second box from 2 to 1. Now both are at their last point, so both go
        // at once.
        Assert.False(first.hasFlowerBox() || second.hasFlowerBox());
        // The box has gone, but its cell lets nothing fall in yet.
        Assert.True(first.getBlockStatus(Velmora.Game.Match3.Engine.BlockPurpose.FALLING));
    }

    [Fact]
    public void planksOfAGroupFollowTheFirstThatBreaks()
    {
        var model = FieldSketch.build(".....");
        // The planks 0 to 3 form one group, and plank 4 has a group of its own to show where the
        // breaking stops.
        for (var x = 0; x < 5; x++)
            put(model, WOODEN_PLANK, x, hp: 2).getModifierByType(WOODEN_PLANK)!.group = x < 4 ? 1 : 2;
        var counted = 0;
        model.onCellDamaged +=
            (_, data) => counted += data is { type: CellData.DamageType.CELL_MODIFIER, cellModifier: WOODEN_PLANK } ? 1 : 0;
        hit();
        Assert.Equal("11111", planks());
        hit();
        Assert.Equal("01111", planks());
        // The planks beside the first break one after another with a delay: after 0.41 the planks
        // 1 and 2 have gone, and plank 3 is still there.
        model.clock.advance(0.41);
        Assert.Equal("00011", planks());
        Assert.Equal((false, true), (isHeld(1), isHeld(2)));
        model.clock.advance(1);
        Assert.Equal("00001", planks());
        // Four planks with 2 points each make 8, so the points of those that merely followed count
        // too. The hammer then takes one from plank 4, which makes 9.
        Assert.Equal(8, counted);
        model.getCell(4, 0)!.tryToDamageByHammer(HammerDamageType.WOODEN_PLANK);
        Assert.Equal(9, counted);

        void hit()
        {
            model.getCell(0, 0)!.tryToDamage(GemColors.NONE, BOMB, false);
            model.setCellsReadyForDamage();
        }

        // Pieces fall into the gap when the splinters have gone.
        bool isHeld(int x) => model.getCell(x, 0)!.getBlockStatus(Velmora.Game.Match3.Engine.BlockPurpose.FALLING);

        string planks() => string.Concat(model.getRow(0).Select(cell => cell.hasWoodenPlank() ? '1' : '0'));
    }

    [Theory]
    [InlineData(BIRD_HOUSE, 0.4)]
    [InlineData(CAT_BUSH, 1.3)]
    public void blastOverALargeElementCountsOnceInAWhile(CellModifierTypes type, double pause)
    {
        var model = FieldSketch.build("..");
        for (var x = 0; x < 2; x++)
        {
            var cell = put(model, type, x, hp: 3);
            // Both cells must name the same cells and the same root, or they would be two elements
            // that are hit separately.
            cell.connectedCellsCoord[type] = [(0, 0), (1, 0)];
            cell.compositeRootItemCoord[type] = (0, 0);
        }
        Assert.Equal(2, blast());
        model.clock.advance(pause - 0.1);
        Assert.Equal(2, blast());
        // This goes from 0.1 before the end of the pause to 0.1 after it, for the bird house from
        // 0.3 to 0.5, so the third blast counts again.
        model.clock.advance(0.2);
        Assert.Equal(1, blast());

        int blast()
        {
            foreach (var cell in model.getAllCells())
                cell.tryToDamage(GemColors.NONE, BOMB, false);
            model.setCellsReadyForDamage();
            // The points are read in the cell that is not the root, which shows that it follows
            // the root.
            return model.getCell(1, 0)!.getModifierHitPoints(type);
        }
    }

    private static Cell put(LevelModel model, CellModifierTypes type, int x, int hp, GemColors color = GemColors.NONE)
    {
        var cell = model.getCell(x, 0)!;
        cell.addModifier(new CellModifier { type = (int)type, hp = hp, color = color });
        return cell;
    }

    /// <summary>None of them has a colour, so the rainbow also takes the gems that are most frequent.</summary>
    [Theory]
    [InlineData("remove NUT", "n2")]
    [InlineData("remove RING_BOX", "o2")]
    [InlineData("collect CRYSTAL 3", "y")]
    public void whatARainbowIsSwappedWithGoesAlongAndCounts(string goal, string piece)
    {
        // Magenta is the most frequent gem here with three, while red, yellow and blue have two
        // each.
        var level = new DrawnLevel(goal, $"r {piece} Y R", "Y M R M", "B M G B");
        var swapped = level[1, 0].entity!.entityType;
        level.swipe(0, 0, (1, 0));
        level.run(3);
        Assert.Equal((1, 0), (level.goal.currentCount,
            level.count(cell => cell.entity?.entityType == swapped || cell.entity?.gemColor == GemColors.MAGENTA)));
    }
}
