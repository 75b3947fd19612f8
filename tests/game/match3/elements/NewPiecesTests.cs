/*
 * Checks which special pieces come in with a refill, how often they come, and what some of them do
 * once they are there. The slower tests empty cells with rockets and look at the field afterwards.
 * The others build a fall plan by hand and pass it to one generator, which changes the planned
 * pieces in place, so its counting shows without any falling. A generator has to be initialized
 * with the controller of a drawn level, since it takes its settings from there.
 */
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Elements.Cookies;
using Velmora.Game.Match3.Elements.Ice;
using Velmora.Game.Match3.Elements.Ingredients;
using Velmora.Game.Match3.Fill.Fall;
using Velmora.Game.Match3.Model;
using Velmora.Tools.Levels;
using Xunit;

namespace Velmora.Tests.Game.Match3.Elements;

/// <summary>
/// What levels bring into the field beside gems. A rocket empties a column of six, and
/// the pieces are read in the order in which they came.
/// </summary>
public class NewPiecesTests
{
    /// <summary>
    /// Stands for G in the expected pieces, which are matched as a pattern, because the colour of a
    /// new gem is left to chance.
    /// </summary>
    private const string GEM = "[RYBGMP]";

    [Theory]
    [InlineData("", "A(NUTS_2,3)", "G G n2 G G n2")]
    [InlineData("", "A(COOKIE_3,1)", "c3 c3 c3 c3 c3 c3")]
    [InlineData("", "A(RANDOM_BONUS,2)", "G [vhgb] G [vhgb] G [vhgb]")]
    [InlineData("", "A(BALL_2,4)", "G G G qG2 G G")]
    [InlineData("ice 2", "A(ICE_2,4)", "G G~ G G~2 G G~")]
    [InlineData("", "A(GLIDER,0)", "G G G G G G")]
    [InlineData("", "V(2)", "G y G y G y")]
    [InlineData("ice 2; double-ice 3", "", "G G~ G~2 G~ G G~2")]
    [InlineData("cookies 4 2", "", "G G G c2 G G")]
    [InlineData("collect INGREDIENT_1 3 3", "", "G G G G G G")]
    public void everySoManyOfTheNewPiecesAreSomethingElse(string settings, string source, string pieces)
    {
        // A source that starts with A gets a row of its own above the gems, while any other shares
        // the cell of the top gem. The rocket therefore stands in row 6 or row 5, which is
        // top.Length + 4 in both cases.
        var top = source.StartsWith('A') ? (string[])[source, "R"] : [source + "R"];
        var level = new DrawnLevel(settings, [.. top, "Y", "B", "G", "M", "v", "!"]);
        level.tap(0, top.Length + 4);
        level.run(1.6);

        // The piece that came first lies lowest, so the rows are read from the bottom. Skip(1)
        // leaves out the "!" row, and Take(6) stops below a source that has its own row. For "ice
        // 2; double-ice 3" the sixth piece is due for both kinds, and the double ice wins.
        var column = LevelDrawing.drawField(level.model).Split('\n', StringSplitOptions.RemoveEmptyEntries).Reverse().Skip(1).Take(6);
        Assert.Matches($"^{pieces.Replace("G", GEM)}$", string.Join(' ', column).Replace("V(2)", ""));
    }

    [Fact]
    public void ingredientsComeOneAfterAnotherUntilTheGoalHasEnough()
    {
        var level = new DrawnLevel("collect INGREDIENT_1 3 2", [.. Enumerable.Repeat(". . . . . .", 6)]);
        var most = 0;
        // The loop runs on through move 20 even if the goal is complete earlier, so that a surplus
        // ingredient would show. Forty moves are the limit if the goal is never reached.
        for (var move = 0; move < 40 && !(level.goal.isCompleted && move > 20); move++)
        {
            var ingredient = Array.Find(level.model.getAllCells(), cell => cell.hasIngredient());
            // The first four moves clear a row, the top one unless an ingredient stands there in
            // the column of the move, and so bring in new pieces. Later moves fire up the column
            // of the first ingredient found, or column 0 if there is none, to bring it down.
            level.fire(move < 4 ? move : ingredient?.positionInModel.x ?? 0, move < 4 && !level[move, 0].hasIngredient() ? 0 : 5,
                move < 4 ? BonusTypes.ROCKET_H : BonusTypes.ROCKET_V);
            var onField = level.count(cell => cell.hasIngredient());
            most = Math.Max(most, onField);
            // An ingredient on the field is still to be collected, so there may not be more of
            // them than the goal still asks for.
            Assert.InRange(onField, 0, level.goal.getTargetCount());
        }
        Assert.Equal((true, 2), (level.goal.isCompleted, most));
    }

    [Fact]
    public void newPiecesAreCountedOnFromOneFallToTheNext()
    {
        var level = new DrawnLevel("ice 4", "R Y B");
        var generator = new IceGeneratorComponent();
        generator.initialize(level.controller);

        // Nine pieces come in three falls and every fourth gets ice, so it is the fourth and the
        // eighth: the first of the second fall and the second of the third. A count that began
        // anew with each fall of three would never reach four.
        Assert.Equal("... *.. .*.", string.Join(' ', Enumerable.Range(0, 3).Select(_ => fall())));

        string fall()
        {
            var plan = new FallGameFieldVO();
            for (var x = 0; x < 3; x++)
                plan.addNewEntity(level.controller.entityPool.createEntity(null, EntityTypes.GEM, 1), $"{x}", x, 0, false);
            generator.recalculateEntities(plan);
            return string.Concat(plan.entityFallPositionData.Values.Select(entry => entry.entity.hasAnyModifier() ? '*' : '.'));
        }
    }

    [Theory]
    [InlineData("i+ - v")]
    [InlineData("ui+ - v")]
    public void aChainedIngredientIsCollectedOnlyWhenItIsFree(string row)
    {
        var level = new DrawnLevel("collect INGREDIENT_1 2", row);
        level.wake();
        level.rest();
        // The ingredient already stands where its column ends, so the chain alone keeps it from
        // being collected.
        Assert.True(level[0, 0].hasIngredient());

        level[0, 0].entity!.damageModifier(EntityModifierTypes.CHAIN);
        level.wake();
        level.run(1);
        Assert.Equal(1, level.goal.currentCount);
    }

    [Fact]
    public void aBallTakesAColourThatNothingBesideItHas()
    {
        var level = new DrawnLevel("colors 5", "v  Y   R", "B =2qR6 G", "R  B   Y");
        var colors = new List<GemColors>();
        for (var hit = 0; hit < 4; hit++)
        {
            level[1, 1].tryToDamageByHammer(HammerDamageType.BALL);
            colors.Add(level[1, 1].entity!.gemColor);
        }
        // Yellow, blue and green lie directly beside the ball, which leaves red and magenta of the
        // five colours. It never keeps its colour, so the two alternate. The red gems in the
        // corners do not count as neighbours.
        Assert.Equal([GemColors.MAGENTA, GemColors.RED, GemColors.MAGENTA, GemColors.RED], colors);

        level[1, 1].tryToDamageByHammer(HammerDamageType.BALL);
        // Four hits have brought the ball from 6 to 2, and the fifth leaves 1. The parquet keeps
        // both layers until the sixth hit destroys the ball, and that hit takes one layer as well.
        Assert.Equal((1, 2), (level[1, 1].entity!.hp, level[1, 1].getModifierHitPoints(CellModifierTypes.PARQUET)));
        level[1, 1].tryToDamageByHammer(HammerDamageType.BALL);
        Assert.Equal((true, 1), (level[1, 1].entity.isDestroyed(), level[1, 1].getModifierHitPoints(CellModifierTypes.PARQUET)));
    }

    [Fact]
    public void noIngredientComesInTheFirstRefillNorFromAGenerator()
    {
        var level = new DrawnLevel("collect INGREDIENT_1 3 3", "R Y B");
        var ingredients = new IngredientsGeneratorComponent();
        ingredients.initialize(level.controller);

        // The calls share one generator and their order matters: the first refill brings none, the
        // second none because its pieces come from a generator, and the third brings one.
        Assert.Equal([0, 0, 1], ((bool[])[false, true, false]).Select(refill));

        int refill(bool fromGenerator)
        {
            var plan = new FallGameFieldVO();
            for (var x = 0; x < 3; x++)
                plan.addNewEntity(level.controller.entityPool.createEntity(null, EntityTypes.GEM, 1), $"{x}", x, 0, fromGenerator);
            ingredients.checkAddingIngredients(plan);
            return plan.entityFallPositionData.Values.Count(entry => entry.entity.isIngredient());
        }
    }

    [Fact]
    public void movesThatABoosterSetsFreeLetNobodyTouchTheFieldMeanwhile()
    {
        var level = new DrawnLevel("", "R a5 Y B G M P R Y", "v - - - - - - - -");
        level.controller.activateBooster(InGameBoosterTypes.TRAIN, level[1, 0], null);
        level.run(0.4);
        // The new moves are already in the count while clicks are still blocked; the block ends
        // only when the field has come to rest.
        Assert.Equal((55, true), (level.controller.levelHistory.countOfMoves, level.controller.fieldClicklHandler.getClickBlockingState()));
        level.rest();
        Assert.False(level.controller.fieldClicklHandler.getClickBlockingState());
    }

    [Fact]
    public void anIngredientNeverBecomesACookie()
    {
        var level = new DrawnLevel("cookies 2 1", "R Y B");
        var pieces = ((EntityTypes[])[EntityTypes.GEM, EntityTypes.INGREDIENT, EntityTypes.GEM]).Select(
            type => level.controller.entityPool.createEntity(null, type, 1)).ToList();
        var plan = new FallGameFieldVO();
        for (var x = 0; x < 3; x++)
            plan.addNewEntity(pieces[x], $"{x}", x, 0, false);
        var cookies = new CookieCreatorComponent();
        cookies.initialize(level.controller);

        cookies.recalculateEntities(plan);

        // Every second piece would be a cookie, but the second is an ingredient. Its turn is not
        // lost: the next gem becomes the cookie instead.
        Assert.Equal([EntityTypes.GEM, EntityTypes.INGREDIENT, EntityTypes.COOKIE], pieces.ConvertAll(piece => piece.entityType));
    }

    [Fact]
    public void aBallThatWasHitShieldsItsFloorAgainInTheNextStep()
    {
        var level = new DrawnLevel("", "=2qR4 - h");
        level[0, 0].tryToDamage(GemColors.NONE, EntityExplosionTypes.BOMB, false);
        level.model.setCellsReadyForDamage();
        level.controller.entityPool.addIceToEntity(level[0, 0].entity!, 1);
        level[0, 0].tryToDamage(GemColors.NONE, EntityExplosionTypes.BOMB, false);

        // The two blasts together cost the ball one point, 4 to 3, and the parquet one layer, 2 to
        // 1. The ice is added between them, after the cells have been made ready for the next
        // step.
        Assert.Equal((3, 1), (level[0, 0].entity!.hp, level[0, 0].getModifierHitPoints(CellModifierTypes.PARQUET)));
    }
}
