/*
 * Checks two judgements that the refill is planned with, each on a field of one cell.
 * GFF_FieldDataManager adds up what the cell is worth, and GFF_SimplePredictor marks the cell if
 * the coming hit will empty it. Both tests replace the sketched gem by the piece of the case and
 * then put the cover on it.
 */
using Velmora.Game.Match3.Fill.Algorithm;
using Velmora.Game.Match3.Model;
using Velmora.Tests.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.Match3.Fill.Algorithm;

public class FieldWorthTests
{
    /// <summary>
    /// A gem under ice can still match, so it brings 10 + 0.3. A window, a chain, a box or a basket
    /// takes the 10 away and leaves only the small part for hit points, and a cookie brings
    /// nothing.
    /// </summary>
    [Theory]
    // What can match counts as a cell of worth 10; elements and covers count by their hit points.
    [InlineData(EntityTypes.GEM, 1, null, null, 10)]
    [InlineData(EntityTypes.GEM, 1, EntityModifierTypes.ICE, null, 10.3)]
    [InlineData(EntityTypes.GEM, 1, EntityModifierTypes.WINDOW, null, 0.3)]
    [InlineData(EntityTypes.BONUS, 1, null, null, 10)]
    [InlineData(EntityTypes.BONUS, 1, EntityModifierTypes.CHAIN, null, 0.3)]
    [InlineData(EntityTypes.COOKIE, 1, null, null, 0)]
    [InlineData(EntityTypes.GEM, 1, null, CellModifierTypes.PARQUET, 10.1)]
    [InlineData(EntityTypes.GEM, 1, EntityModifierTypes.ICE, CellModifierTypes.WOOD_BOX, 0.3)]
    [InlineData(EntityTypes.GEM, 1, null, CellModifierTypes.BASKET, 0.5)]
    public void countsWhatTheFieldShouldOffer(EntityTypes piece, int subtype, EntityModifierTypes? cover, CellModifierTypes? element, double expected)
    {
        var model = FieldSketch.build("R");
        var cell = model.getCell(0, 0)!;
        cell.entity = FieldSketch.piece(model, piece, subtype);
        // Covers and elements have 2 hit points in each case, which the fractions in the expected
        // values depend on.
        if (cover != null)
            cell.entity.addModifier(new EntityModifier { type = (int)cover, hp = 2 });
        if (element != null)
            cell.addModifier(new CellModifier { type = (int)element, hp = 2 });
        var field = new GFF_FieldDataManager(model, new FieldModifiersWorth());
        field.initialSetup(0, 10);

        field.countWorthyCellsAndFieldWorth();

        // Three decimal places are compared, so rounding in sums such as 10 + 0.3 does not matter.
        Assert.Equal(expected, field.fieldData.fullFieldWorth, 3);
    }

    /// <summary>
    /// One hit is looked ahead. Ice with 1 hit point goes together with its gem, but with 2 it
    /// holds. Breaking a window leaves the gem in place, while a tulip goes with the last hit on
    /// its window. An ingredient is not removed by a hit.
    /// </summary>
    [Theory]
    [InlineData(EntityTypes.GEM, null, 0, true)]
    [InlineData(EntityTypes.INGREDIENT, null, 0, false)]
    [InlineData(EntityTypes.GEM, EntityModifierTypes.ICE, 1, true)]
    [InlineData(EntityTypes.GEM, EntityModifierTypes.ICE, 2, false)]
    [InlineData(EntityTypes.GEM, EntityModifierTypes.WINDOW, 1, false)]
    [InlineData(EntityTypes.TULIP, EntityModifierTypes.WINDOW, 1, true)]
    [InlineData(EntityTypes.TULIP, EntityModifierTypes.WINDOW, 2, false)]
    public void knowsWhichHitWillFreeACell(EntityTypes piece, EntityModifierTypes? cover, int hp, bool expected)
    {
        var model = FieldSketch.build("R");
        var cell = model.getCell(0, 0)!;
        cell.entity = FieldSketch.piece(model, piece, 1);
        if (cover != null)
            cell.entity.addModifier(new EntityModifier { type = (int)cover, hp = hp });

        // The predictor returns nothing: its answer is the isUseByAlgorithm flag on the cells it
        // was given.
        new GFF_SimplePredictor().predict(new List<Cell> { cell });

        Assert.Equal(expected, cell.isUseByAlgorithm);
    }
}
