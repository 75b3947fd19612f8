/*
 * Turns names of places into cells of the outline and picks from such cells a number within a
 * step's limits. findPlace resolves a name, spread weighs regular patterns against cells that
 * strew draws at random, and findBlanket grows a patch from the top. Names relative to other
 * things start from _last, which must hold those cells by then. What counts as free depends on
 * _tokens and _covered at the time of the call.
 */
using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Levels.Composing;

/// <summary>Where on its outline a sketch puts things.</summary>
public sealed partial class Sketch
{
    private const int ATTEMPTS = 40;
    private const int GOOD_CHOICES = 4;
    /// <summary>
    /// Counts the top cell itself, so three more must follow beneath it.
    /// </summary>
    private const int SHORTEST_COLUMN = 4;
    private const int FEW = 6;

    private static readonly GridPosition[] _ways = [(1, 0), (0, 1), (-1, 0), (0, -1)];
    private static readonly GridPosition[] _corners = [(1, 1), (-1, 1), (1, -1), (-1, -1)];
    private static readonly GridPosition[] _around = [.. _ways, .. _corners];

    /// <summary>
    /// A cell is near itself and its four direct neighbours; diagonal ones are two steps away.
    /// </summary>
    private static bool areNear(GridPosition a, GridPosition b) => Math.Abs(a.x - b.x) + Math.Abs(a.y - b.y) <= 1;

    private static List<GridPosition> cellsOf(GridPosition corner, (int x, int y) size) =>
        [.. Enumerable.Range(0, size.x * size.y).Select(i => corner + (i % size.x, i / size.x))];

    /// <summary>The upper left corner.</summary>
    private static GridPosition originOf(List<GridPosition> cells) =>
        (cells.Min(static cell => cell.x), cells.Min(static cell => cell.y));

    /// <summary>Whether nothing lies in a cell but marks.</summary>
    private bool isFree(GridPosition cell) =>
        !_covered.Contains(cell) && _tokens.TryGetValue(cell, out var tokens) && tokens.TrueForAll(static token => MARKS.Contains(token[0]));

    /// <summary>Chequered so that both sides are alike.</summary>
    private bool isWhite(GridPosition cell) => (foldedColumn(cell) + cell.y) % 2 == _phase;

    /// <summary>
    /// Where the outline mirrors left to right, columns count from the nearer edge: in a width of
    /// 9, column 7 becomes 1. Patterns built on this match on both halves.
    /// </summary>
    private int foldedColumn(GridPosition cell) =>
        outline.twinOf((0, 0)) == (outline.width - 1, 0) ? Math.Min(cell.x, outline.width - 1 - cell.x) : cell.x;

    private List<GridPosition> findPlace(string name) => name switch
    {
        "heart" => [.. outline.cells.Where(cell => outline.at(cell) == Outline.HEART)],
        "side" => [.. outline.cells.Where(cell => outline.at(cell) == Outline.SIDE)],
        "field" => [.. outline.cells],
        "same" => _last,
        "around" => beside(_around),
        "beside" => beside((1, 0), (-1, 0)),
        "above" => beside((0, -1)),
        "top" => [.. outline.cells.Where(cell => outline.at(cell) != ']' && outline.at(cell + (0, -1)) == Outline.HOLE
            && Enumerable.Range(1, SHORTEST_COLUMN - 1).All(down => outline.at(cell + (0, down)) != Outline.HOLE))],
        "sky" => outline.doors,
        "foot" => [.. outline.cells.Where(cell => outline.at(cell) != '['
            && Enumerable.Range(cell.y + 1, outline.height).All(y => outline.at((cell.x, y)) == Outline.HOLE))],
        _ when name.Split('-') is [var side, [var letter]] => findPlaceBy(side, letter),
        _ => throw new FormatException($"'{name}' is no place on an outline."),
    };

    /// <summary>What lies around, beside or above all cells that hold something.</summary>
    private List<GridPosition> findPlaceBy(string side, char letter)
    {
        // Replaces _last before the side is resolved, since "around", "beside", "above" and "same"
        // read it. The new value stays for later calls.
        _last = [.. _tokens.Where(pair => pair.Value.Exists(token => token[0] == letter)).Select(static pair => pair.Key)];
        return findPlace(side);
    }

    private List<GridPosition> beside(params GridPosition[] ways) =>
        [.. _last.SelectMany(cell => ways.Select(way => cell + way)).Distinct().Where(cell => isFree(cell) && !_last.Contains(cell))];

    /// <summary>
    /// Some cells of a place in an even pattern, alike on both sides. Where no pattern has the number that is asked for, they are strewn.
    /// </summary>
    private List<GridPosition> spread(List<GridPosition> place, Step step, bool canTouch)
    {
        var most = Math.Min(step.most, place.Count);
        if (place.Count == 0 || most < step.least)
            return [];
        // With limits 4 and 14, hardness 0.5 and a draw of 0.5, the share is 0.3 + 0.2 + 0.15 =
        // 0.65, which asks for 10.5 cells.
        var wanted = step.least + (most - step.least) * (0.3 + 0.4 * hardness + 0.3 * chance.unit());
        var patterns = new List<List<GridPosition>>();
        // Period 1 gives the whole place; period 2 with right and down both 1 gives a
        // chequerboard.
        for (var period = 1; period <= 4; period++)
            for (var right = 0; right < period; right++)
                for (var down = 0; down < period; down++)
                    for (var start = 0; start < period; start++)
                        patterns.Add(place.FindAll(cell => (right * foldedColumn(cell) + down * cell.y + start) % period == 0));
        // Lists compare by reference, so this must be taken before strewn ones join; a strewn list
        // with equal cells still counts as irregular.
        var regular = patterns.ToHashSet();
        for (var i = 0; i < ATTEMPTS; i++)
            patterns.Add(strew(place, (int)Math.Round(wanted), canTouch));
        // Looking right and down is enough, as each touching pair is met from one of its two
        // cells.
        patterns.RemoveAll(cells => cells.Count < step.least || cells.Count > step.most
            || !cells.TrueForAll(cell => cells.Contains(outline.twinOf(cell)))
            || !canTouch && cells.Exists(cell => cells.Contains(cell + (1, 0)) || cells.Contains(cell + (0, 1))));
        var middle = middleOf(place);
        // The lowest sum wins. With 10.5 wanted, a regular pattern of 9 cells whose middle is 0.5
        // off scores 2, while a centred strewn one of 10 scores 1.5.
        var good = patterns.OrderBy(cells => Math.Abs(cells.Count - wanted) + distance(middleOf(cells), middle)
            + (canTouch ? 0 : countCrowded(cells)) + (regular.Contains(cells) ? 0 : 1)).Take(GOOD_CHOICES).ToList();
        return good.Count == 0 ? [] : chance.pick(good);
    }

    /// <summary>How many of a few things stand corner to corner, where they could have more room.</summary>
    private static double countCrowded(List<GridPosition> cells) =>
        cells.Count > FEW ? 0 : cells.Count(cell => Array.Exists(_corners, way => cells.Contains(cell + way)));

    private List<GridPosition> strew(List<GridPosition> place, int wanted, bool canTouch)
    {
        var open = place.ToList();
        chance.shuffle(open);
        var chosen = new List<GridPosition>();
        foreach (var cell in open)
        {
            GridPosition[] both = [.. new[] { cell, outline.twinOf(cell) }.Distinct()];
            // A pair goes in whole or not at all, so fewer than wanted may come back. Its two
            // cells are not compared with each other here; spread drops patterns in which they
            // touch.
            if (chosen.Count + both.Length <= wanted && Array.TrueForAll(both, one =>
                place.Contains(one) && !chosen.Exists(other => other == one || !canTouch && areNear(other, one))))
                chosen.AddRange(both);
        }
        return chosen;
    }

    /// <summary>The middle of the upper edge, two rows high.</summary>
    private List<GridPosition> findBlanket(Step step)
    {
        // Cells come row by row, so this is the uppermost row with three free cells; First throws
        // where there is none.
        var top = outline.cells.Where(isFree).GroupBy(static cell => cell.y).First(static row => row.Count() >= 3).ToList();
        var middle = middleOf(top).x;
        var wanted = chance.range(step.least, step.most + 1);
        // Rounding lets cells equally far from the middle tie, so that the upper row goes first,
        // then the left cell.
        var sorted = top.Concat(top.Select(static cell => cell + (0, 1)).Where(isFree))
            .OrderBy(cell => Math.Round(Math.Abs(cell.x - middle), 1)).ThenBy(static cell => cell.y).ThenBy(static cell => cell.x).ToList();
        var chosen = sorted.Take(wanted).ToHashSet();
        // Completes a pair that Take cut in two. Around column 4, three wanted cells are both of
        // column 4 and the upper one of column 3; its twin in column 5 makes four.
        return sorted.FindAll(cell => chosen.Contains(cell) || chosen.Contains(outline.twinOf(cell)) && outline.twinOf(cell).y == cell.y);
    }

    /// <summary>
    /// Needs at least one cell, because Average throws on an empty list.
    /// </summary>
    private static (double x, double y) middleOf(List<GridPosition> cells) =>
        (cells.Average(static cell => cell.x), cells.Average(static cell => cell.y));

    private static double distance((double x, double y) a, (double x, double y) b) => Math.Abs(a.x - b.x) + Math.Abs(a.y - b.y);
}
