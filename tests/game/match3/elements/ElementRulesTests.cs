/*
 * Pins down, for each listed cell modifier, how the rules of blocking, blasts, matches, the hammer
 * and carpet treat it. The private describe asks the game's own checks about a cell with just that
 * modifier and joins the names of those that hold, and the theory compares this text with the
 * expected one.
 */
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Elements.Carpet;
using Velmora.Game.Match3.Model;
using Velmora.Tests.Game.Match3.Model;
using Xunit;
using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Tests.Game.Match3.Elements;

public class ElementRulesTests
{
    /// <summary>
    /// The levels are made for these: whether it closes its cell, feels a blast there or a match
    /// beside, and lets the hammer, carpet and its spreading through.
    /// </summary>
    [Theory]
    [InlineData("closed blast match hammer carpet spread", WALLPAPER, PENCIL, CAT_BUSH)]
    [InlineData("closed blast match hammer carpet", WOOD_BOX, WOODEN_PLANK, SPECIAL_ITEM_TILE)]
    [InlineData("closed blast match hammer", BOTTLE, BOTTLE_V2, BASKET, COLORED_WOOD_BOX, FLOWER_BOX, BIRD_HOUSE)]
    [InlineData("closed blast match carpet", BOMB_PIE)]
    [InlineData("closed blast hammer", CAT)]
    [InlineData("closed match carpet spread", PIE)]
    [InlineData("closed carpet", GENERATOR)]
    [InlineData("closed", CHEST, COLORED_WALL)]
    [InlineData("blast hammer carpet spread", TILES, OIL)]
    [InlineData("blast hammer spread", PARQUET, GRASS)]
    [InlineData("carpet spread", HIDDEN_STATUE, PORTAL, FALL_DOOR, INGREDIENT_CATCH)]
    [InlineData("spread", CARPET)]
    public void whatLiesOnACellKeepsItsRules(string rules, params CellModifierTypes[] types) =>
        Assert.All(types, type => Assert.Equal(rules, describe(type)));

    /// <summary>
    /// The words come in the fixed order of the array, so the expected strings must keep it too.
    /// Carpet itself gives just "spread": it can't be spawned where it already lies, but doesn't
    /// stop the spreading.
    /// </summary>
    private static string describe(CellModifierTypes type)
    {
        // A new field for each type keeps the modifiers from influencing one another's answers.
        var cell = FieldSketch.build(".").getCell(0, 0)!;
        cell.addModifier(new CellModifier { type = (int)type, hp = 2 });
        var rules = new[]
        {
            ("closed", cell.isBlockByCellModifier()), ("blast", cell.hasExploadingModifier()), ("match", cell.canBeDamagedByNeighbor()),
            ("hammer", UseHammerCommand.wouldStrike(cell)), ("carpet", CarpetRules.canBeSpawnedIn(cell)),
            ("spread", !CarpetRules.doesPreventSpreadOfCarpet(cell)),
        };
        return string.Join(' ', rules.Where(static rule => rule.Item2).Select(static rule => rule.Item1));
    }
}
