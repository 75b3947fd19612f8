/*
 * Checks the three ways LevelChecker judges a level: findFaults lists what is wrong, while
 * refuseBroken and refuseUnplayable throw. Levels are drawn as text and read by LevelDrawing, with
 * a goal line, a blank line and then the rows of the field. Where a test expects a refusal, it
 * first runs refuseBroken on the undamaged level, so that the later error can only come from what
 * is being tested.
 */
using Velmora.Game.Match3.Model;
using Velmora.Tools.Levels;
using Xunit;

namespace Velmora.Tests.Game.Match3.Model;

public class LevelCheckerTests
{
    [Theory]
    [InlineData("collect COOKIE 3", "c . c", "more than the field holds")]
    [InlineData("collect INGREDIENT_1 3", "i . i", "more than the field holds: 2")]
    [InlineData("collect PINK_GEM 3", ". . .", "colour that the level does not play with")]
    [InlineData("remove ICE", ". . .", "nothing on the field counts")]
    [InlineData("collect RED_GEM 3", "R R R", "match from the start")]
    [InlineData("collect RED_GEM 3", "# # #", "cells are free")]
    public void levelThatCannotBeWonIsNamed(string goal, string row, string fault)
    {
        var level = new LevelVO();
        LevelDrawing.read($"{goal}\n\n{row}\n. . .", level);

        // One match is enough, because so small a level may have other faults as well.
        Assert.Contains(LevelChecker.findFaults(1, level), found => found.Contains(fault));
    }

    /// <summary>A stored level that players lose before they can move costs them a life each time.</summary>
    [Theory]
    [InlineData("# . #/. # ./# . #", false)]
    [InlineData(". . ./# # #/. . .", false)]
    [InlineData("R+ R+ R+/G+ B+ G+", false)]
    [InlineData("R+ . R+/G+ B+ G+", false)]
    [InlineData("R+ . ./R+ R+ #", true)]
    [InlineData(". . ./# . #", true)]
    [InlineData(". ./. ./. #", true)]
    [InlineData("# # #/# b #", true)]
    public void noPlayerGetsALevelWithoutAFirstMove(string rows, bool hasMove)
    {
        var level = new LevelVO();
        // The slash stands for a line break, so "# # #/# b #" becomes two rows of three cells.
        LevelDrawing.read($"collect RED_GEM 3\n\n{rows.Replace('/', '\n')}", level);
        LevelChecker.refuseBroken(level);

        var error = Record.Exception(() => LevelChecker.refuseUnplayable(level));

        Assert.Equal(hasMove, error == null);
        // The list of faults has to agree with the exception, so a change to one judgement must be
        // made in the other.
        Assert.Equal(hasMove, !LevelChecker.findFaults(1, level).Exists(static fault => fault.Contains("first move")));
    }

    [Theory]
    [InlineData("portal", "leads nowhere")]
    [InlineData("curve", "has a gap")]
    [InlineData("box", "no hit points")]
    [InlineData("coloured box", "no hit points")]
    [InlineData("moves", "take moves away")]
    [InlineData("limit", "less than nothing")]
    [InlineData("goal", "unknown kind")]
    [InlineData("basket", "over the edge")]
    public void levelThatWouldBreakTheFieldIsRefused(string damage, string fault)
    {
        var level = new LevelVO();
        LevelDrawing.read("collect RED_GEM 3\n\n[1 # a5\n]1 . .", level);
        LevelChecker.refuseBroken(level);
        // Finds a cell by its coordinates, as the order of gameField is not relied on. The cell
        // must exist, since a null would fail before the checker is asked.
        LevelCell at(int x, int y) => Array.Find(level.gameField!, cell => (cell.x, cell.y) == (x, y))!;
        switch (damage)
        {
            // The field is three cells wide, so x = 20 lies far outside it.
            case "portal": at(0, 0).modifiers![0].portalData!.supporterPosition = new SimpleVectorInt(20, 0); break;
            case "curve": level.rtba.generalGoalCompletion = [null!]; break;
            case "box": at(1, 0).modifiers![0].hp = 0; break;
            case "coloured box": at(1, 0).modifiers = [new Modifier { type = (int)CellModifierTypes.COLORED_WOOD_BOX, hp = 0 }]; break;
            case "moves": at(2, 0).entity!.hp = -50; break;
            case "limit": level.LT![0].limit = -1; break;
            case "goal": level.LT![0].subtype = 999; break;
            // The basket row ends here: (2, 1) is the last cell of a field of three by two, which
            // leaves no room to the right or below.
            default: at(2, 1).modifiers = [new Modifier { type = (int)CellModifierTypes.BASKET, hp = 8 }]; break;
        }

        Assert.Contains(fault, Assert.Throws<InvalidDataException>(() => LevelChecker.refuseBroken(level)).Message);
    }
}
