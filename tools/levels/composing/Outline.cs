using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Levels.Composing;

/// <summary>The shape of a field, with a heart where an idea lies and sides for what goes with it.</summary>
/// <param name="rows">One letter a cell: see the file of the outlines.</param>
/// <param name="family">Outlines that look alike to a player, whatever their cells say; its name where it has no relatives.</param>
public sealed record Outline(string name, IReadOnlyList<string> rows, string family)
{
    public const char HOLE = '-';
    public const char HEART = '1';
    public const char SIDE = '2';

    /// <summary>One more where the row has a middle.</summary>
    private const int FEW_DOORS = 4;

    private readonly Func<GridPosition, GridPosition>? _twin = findTwin(rows);

    public int width => rows[0].Length;

    public int height => rows.Count;

    public bool hasPortals => rows.Any(static row => row.Contains(LevelSymbols.PORTAL_ENTRY));

    /// <summary>Whether each cell has a counterpart, across the middle or around it.</summary>
    public bool isSymmetric => _twin != null;

    public IEnumerable<GridPosition> cells => placesOf(rows).Where(cell => at(cell) != HOLE);

    public char at(GridPosition cell) => cell.y >= 0 && cell.y < height && cell.x >= 0 && cell.x < width ? rows[cell.y][cell.x] : HOLE;

    /// <summary>The counterpart of a cell; itself where there is none.</summary>
    public GridPosition twinOf(GridPosition cell) => _twin?.Invoke(cell) ?? cell;

    /// <summary>Where new pieces come in under a roof: above the middle of the uppermost row.</summary>
    public List<GridPosition> doors
    {
        get
        {
            var top = cells.GroupBy(static cell => cell.y).First().Select(static cell => cell.x).ToList();
            var count = FEW_DOORS + (top[0] + top[^1] + 1) % 2;
            var first = (top[0] + top[^1] + 1 - count) / 2;
            return [.. NewPieces.findTops(cells).Where(cell => cell.x >= first && cell.x < first + count)];
        }
    }

    /// <summary>The cells that no new piece gets to.</summary>
    public IEnumerable<GridPosition> dryCells => cells.Except(NewPieces.spread(isCell, NewPieces.findTops(cells),
        cells.Where(cell => at(cell) == LevelSymbols.PORTAL_ENTRY).Zip(cells.Where(cell => at(cell) == LevelSymbols.PORTAL_EXIT))
            .ToDictionary()));

    /// <summary>This outline with a sloping roof, so that pieces from its few doors get everywhere.</summary>
    public Outline roofed()
    {
        var reached = NewPieces.spread(isCell, doors, new Dictionary<GridPosition, GridPosition>());
        return this with { rows = [.. rows.Select((row, y) => string.Concat(row.Select((letter, x) => reached.Contains((x, y)) ? letter : HOLE)))] };
    }

    /// <summary>This outline seen in a mirror, for those that have no middle.</summary>
    public Outline mirrored() => this with { rows = [.. rows.Select(static row => string.Concat(row.Reverse()))] };

    /// <summary>All outlines of the file, each under its name.</summary>
    public static List<Outline> readAll(string text)
    {
        var outlines = new List<Outline>();
        foreach (var paragraph in Paragraphs.split(text).Skip(1))
        {
            var parts = paragraph[0].Split(", ");
            var title = parts[0].Split(' ');
            var name = string.Join(' ', title[..^1]);
            var rows = paragraph.Skip(1).ToList();
            outlines.Add(new Outline(name, title[^1] switch
            {
                "odd" => [.. rows.Select(static row => row + string.Concat(row.Reverse().Skip(1)))],
                "even" => [.. rows.Select(static row => row + string.Concat(row.Reverse()))],
                "whole" => rows,
                var kind => throw new FormatException($"The outline {paragraph[0]} is {kind}, which is neither odd nor even nor whole."),
            }, parts.ElementAtOrDefault(1) ?? name));
        }
        return outlines.Find(static outline => outline.rows.Any(row => row.Length != outline.width)) is { } uneven
            ? throw new FormatException($"The rows of the outline {uneven.name} have different lengths.")
            : outlines;
    }

    private bool isCell(GridPosition cell) => at(cell) != HOLE;

    private static Func<GridPosition, GridPosition>? findTwin(IReadOnlyList<string> rows)
    {
        var (right, bottom) = (rows[0].Length - 1, rows.Count - 1);
        Func<GridPosition, GridPosition>[] ways = [at => (right - at.x, at.y), at => (right - at.x, bottom - at.y)];
        return Array.Find(ways, way => placesOf(rows).All(cell => way(cell) is var twin && rows[cell.y][cell.x] == rows[twin.y][twin.x]));
    }

    private static IEnumerable<GridPosition> placesOf(IReadOnlyList<string> rows) =>
        Enumerable.Range(0, rows.Count * rows[0].Length).Select(i => new GridPosition(i % rows[0].Length, i / rows[0].Length));
}
