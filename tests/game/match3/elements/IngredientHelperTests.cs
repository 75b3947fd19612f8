/*
 * Checks where ingredients can leave the field and how far they still have to go. Both tests use
 * the same sketched field, in which a space is a gap without a cell, and change single cells by
 * hand. The exits depend on the targets, the portals and the catchers, so the first test adds
 * these one after another and asks again after each.
 */
using Velmora.Game.Match3.Elements.Ingredients;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Tests.Game.Match3.Engine;
using Velmora.Tests.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.Match3.Elements;

public class IngredientHelperTests
{
    [Fact]
    public void ingredientsLeaveAtTheCatchersOrElseWhereTheirColumnEnds()
    {
        var model = FieldSketch.build("RBGR", "G BG", "RB G");
        model.getCell((3, 2))!.portalAdditionalData = new PortalAdditionalData { isInType = true };
        // Until the targets ask for an ingredient there are no exits, whatever the columns look
        // like.
        Assert.Empty(IngredientHelper.findExits(model));

        model.initializeTargets(new LevelVO { LT = [LevelSketch.collect(Target.CollectTypes.INGREDIENT_1, 2)] });
        Assert.Equal([(0, 2), (1, 2), (2, 1)], exits());

        model.getCell((1, 2))!.portalAdditionalData = new PortalAdditionalData { isInType = true };
        // With a portal at its lower end, column 1 ends above its gap, at (1, 0). Column 3 has no
        // gap above its portal and gives no exit.
        Assert.Equal([(0, 2), (1, 0), (2, 1)], exits());

        model.getCell((1, 0))!.addModifier(new CellModifier { type = (int)CellModifierTypes.INGREDIENT_CATCH, hp = 1 });
        Assert.Equal([(1, 0)], exits());

        IEnumerable<(int, int)> exits() =>
            IngredientHelper.findExits(model).Select(static cell => (cell.positionInModel.x, cell.positionInModel.y)).Order();
    }

    /// <summary>One of the two stands over a gap of its column, two rows above its end; the other is still to come.</summary>
    [Fact]
    public void theWayOfIngredientsEndsWhereTheyAreCollected()
    {
        var model = FieldSketch.build("RBGR", "G BG", "RB G");
        model.initializeTargets(new LevelVO { LT = [LevelSketch.collect(Target.CollectTypes.INGREDIENT_1, 2)] });
        model.getCell((1, 0))!.entity = FieldSketch.piece(model, EntityTypes.INGREDIENT, (int)IngredientTypes.INGREDIENT_1, 0);
        // The piece at (1, 0) adds 2, its way down to (1, 2) with the gap counted; the one still
        // to come adds 3, as many as the field has rows.
        Assert.Equal(2 + 3, IngredientHelper.calculateDistanceToIngredientCatchers(model, model.targets!.levelTargets[0]));
    }
}
