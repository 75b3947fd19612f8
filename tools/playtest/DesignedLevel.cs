using Velmora.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Tools.Levels;

namespace Velmora.Tools.Playtest;

/// <summary>Makes levels that a designer might draw: a few kinds of cells, each often, and goals that find something to do there.</summary>
public static class DesignedLevel
{
    private const int SIZE = 8;
    private const int KINDS = 5;
    private const int GOALS = 2;

    private static readonly string[] _cells =
        """
        = =2 : "2 O C W W2 # #3 $R2 $B %2 %3 &2 &1(2) ! K K2 @ Q D2 D LR L*2(b|v) JB(2R,1b) n2 n c2 o2 o e t~ tw t+ k E qR3 qB y a1 a2+ .~ .~2 .+ .w .w2 =2.~
        OW =W C= C.+ :K2 =LB .< S(2x1)= i i+ u ZR4(1x1)z ZB3(1x1)c2 V(2) A(BALL_2,2) , ; b v r g h JG(3c2) J*(2i2,1c) JY2(2q2)
        """.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Goals whose work can be read off the field.</summary>
    private static readonly Target.RemoveTypes[] _goals =
    [
        .. Enum.GetValues<Target.RemoveTypes>()
            .Except([Target.RemoveTypes.NONE, Target.RemoveTypes.WINDOW, Target.RemoveTypes.WALL, Target.RemoveTypes.BASKET,
                Target.RemoveTypes.SPECIAL_ITEM]),
    ];

    /// <param name="chance">Draws the level.</param>
    /// <param name="collected">What the last goal collects, and how much of it.</param>
    /// <param name="piece">One more kind of cell, so that there is something to collect.</param>
    public static LevelVO make(Chance chance, string collected = "RAINBOW 999", string piece = ".")
    {
        List<string> kinds = [.. Enumerable.Range(0, KINDS).Select(_ => chance.pick([.. _cells])), piece];
        var rows = Enumerable.Range(0, SIZE)
            .Select(_ => Enumerable.Range(0, SIZE).Select(_ => chance.range(0, 5) < 3 ? "." : chance.pick(kinds)).ToArray()).ToArray();
        (rows[6][6], rows[6][7], rows[7][6], rows[7][7]) = (chance.pick(["U", "H3", "F2(2)", "F(1)"]), ".", ".", ".");
        var level = new LevelVO();
        var lines = _goals.Select(static goal => $"remove {goal}").Prepend("colors 6").Prepend("moves 50").Append("collect " + collected)
            .Append("").Concat(rows.Select(static row => string.Join(' ', row)));
        LevelDrawing.read(string.Join('\n', lines), level);
        List<RawTarget> goals = [.. level.LT!.Where(static goal => goal.isRemove() && goal.limit > 0)];
        chance.shuffle(goals);
        level.LT = [.. goals.Take(GOALS), level.LT![^1]];
        return level;
    }
}
