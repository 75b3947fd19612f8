/*
 * Turns rows of letters into a level description: build walks the rows, piece translates each
 * letter, and collect makes the goals to pass in.
 */
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Tests.Game.Match3.Engine;

/// <summary>
/// Makes a level description from a picture in letters, with the letters of
/// <see cref="Model.FieldSketch"/>; '.' is left to the fill.
/// </summary>
public static class LevelSketch
{
    /// <summary>
    /// Case tells gems from bonuses. A letter's place counted from 1 becomes the subtype: B gives
    /// gem 3, b gives bonus 4.
    /// </summary>
    private const string GEMS = "RYBGMP";
    private const string BONUSES = "vhgbr";

    public static LevelVO build(int moves, RawTarget[] targets, params string[] rows) => new()
    {
        levelSize = [rows.Max(row => row.Length), rows.Length],
        countOfMoves = moves,
        LT = targets,
        gameField = [.. from y in Enumerable.Range(0, rows.Length)
                        from x in Enumerable.Range(0, rows[y].Length)
                        where rows[y][x] != ' '
                        select new LevelCell { position = [x, y], entity = piece(rows[y][x]) }],
    };

    public static RawTarget collect(Target.CollectTypes goal, int limit) =>
        new() { type = (int)Target.Types.COLLECT, subtype = (int)goal, limit = limit };

    private static LevelEntity? piece(char letter)
    {
        if (letter == '.')
            return null;
        var color = GEMS.IndexOf(letter) + 1;
        return color > 0
            ? new LevelEntity { type = (int)EntityTypes.GEM, subtype = color }
            : new LevelEntity { type = (int)EntityTypes.BONUS, subtype = BONUSES.IndexOf(letter) + 1 };
    }
}
