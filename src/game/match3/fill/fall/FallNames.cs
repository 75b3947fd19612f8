/*
 * Builds the string keys under which a plan's dictionary holds its pieces, from tables filled
 * once, or by formatting when a value lies outside them.
 */
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Fall;

/// <summary>The keys of a fall plan, made once, since every step needs them.</summary>
internal static class FallNames
{
    private static readonly string[] _numbers = [.. Enumerable.Range(0, 256).Select(number => number.ToString())];
    private static readonly string[,] _cells = nameCells();

    internal static string ofCell(int column, int row) =>
        column < LevelSize.LEVEL_MAX_SIZE_X && row < LevelSize.LEVEL_MIN_SIZE_Y ? _cells[column, row] : nameCell(column, row);

    /// <summary>
    /// 255 is the last number taken from the table; 256 is formatted on each call. Bare digits
    /// can't collide with cell keys, which start with "Cell_", though both share one dictionary.
    /// </summary>
    internal static string ofNew(int number) => number < _numbers.Length ? _numbers[number] : number.ToString();

    private static string nameCell(int column, int row) => $"Cell_{column}_{row}";

    private static string[,] nameCells()
    {
        var names = new string[LevelSize.LEVEL_MAX_SIZE_X, LevelSize.LEVEL_MIN_SIZE_Y];
        for (var column = 0; column < LevelSize.LEVEL_MAX_SIZE_X; column++)
            for (var row = 0; row < LevelSize.LEVEL_MIN_SIZE_Y; row++)
                names[column, row] = nameCell(column, row);
        return names;
    }
}
