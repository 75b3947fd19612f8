using System.Numerics;
using System.Runtime.CompilerServices;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Colors;

/// <summary>
/// Chooses the colour of a new piece so that it completes no line and, where another colour is free, brings no move either.
/// Colours stay excluded until <see cref="excludedColors"/> is cleared.
/// </summary>
public sealed class ColorChooseHelper(LevelModel model)
{
    private static readonly GridPosition[] _directions = [(-1, 0), (0, 1), (1, 0), (0, -1)];
    private static readonly GridPosition[] _diagonals = [(-1, -1), (-1, 1), (1, 1), (1, -1)];

    /// <summary>From a neighbour on each side: where a second piece of its colour makes a move or a line with the new one.</summary>
    private static readonly GridPosition[][] _rulesForNearest =
    [
        [(-1, 0), (-1, -1), (-1, 1), (-2, 0), (2, 0), (2, 1), (2, -1), (3, 0)],
        [(0, 1), (0, 2), (-1, 1), (1, 1), (0, -2), (-1, -2), (1, -2), (0, -3)],
        [(1, 0), (1, -1), (1, 1), (2, 0), (-2, 0), (-2, 1), (-2, -1), (-3, 0)],
        [(0, -1), (0, -2), (-1, -1), (1, -1), (0, 2), (-1, 2), (1, 2), (0, 3)],
    ];

    /// <summary>From a diagonal neighbour: where a second piece of its colour makes a move or a line with the new one.</summary>
    private static readonly GridPosition[][] _rulesForDiagonals =
    [
        [(0, 2), (-1, 1), (-1, 0), (0, -1), (1, -1), (2, 0)],
        [(2, 0), (1, 1), (0, 1), (-1, 0), (-1, -1)],
        [(-1, 1), (0, 1), (1, 0), (1, -1), (0, -2)],
        [(-1, -1), (0, -1), (1, 0), (1, 1)],
    ];

    /// <summary>From a neighbour: the two cells that make a square with it and the new piece.</summary>
    private static readonly GridPosition[][] _rulesForJet =
    [
        [(0, 1), (1, 1)],
        [(1, 0), (1, -1)],
        [(0, -1), (-1, -1)],
        [(-1, 0), (-1, 1)],
    ];

    /// <summary>From a neighbour: the third cell of each straight line.</summary>
    private static readonly GridPosition[][] _rulesForMatch3 =
    [
        [(-1, 0), (2, 0)],
        [(0, 1)],
        [(1, 0)],
        [(0, -1), (0, 2)],
    ];

    /// <summary>The two other cells of each straight line of three.</summary>
    private static readonly (GridPosition, GridPosition)[] _lines =
        [((-1, 0), (-2, 0)), ((-1, 0), (1, 0)), ((1, 0), (2, 0)), ((0, 1), (0, 2)), ((0, 1), (0, -1)), ((0, -1), (0, -2))];

    private readonly List<GemColors> _colors = [];

    /// <summary>How many choices had every colour of the level excluded.</summary>
    public int excludedByColorCount;

    public ExcludedColors excludedColors { get; } = new();

    /// <summary>Builds the tables now, so that the first level doesn't.</summary>
    public static void prealocate() => RuntimeHelpers.RunClassConstructor(typeof(ColorChooseHelper).TypeHandle);

    /// <summary>The colour for a new piece at a position. Neighbours can be left out of account.</summary>
    public GemColors getPossibleColorByNoCombinationCheck(GridPosition position, List<GridPosition>? exceptCells = null)
    {
        getExcludeColorByNoCombinationCheck(position, exceptCells);
        if (excludedColors.count == model.colorLimit)
            excludedByColorCount++;
        excludeByLines(position);
        var free = getPossibleColorExceptExcluded();
        return free != GemColors.NONE ? free : getColorWithoutLine(position);
    }

    /// <summary>Excludes the colours that would bring a move.</summary>
    public void getExcludeColorByNoCombinationCheck(GridPosition position, List<GridPosition>? exceptCells = null)
    {
        excludeByFarPairs(position, exceptCells);
        excludeByNeighbors(position, _diagonals, _rulesForDiagonals, exceptCells);
        excludeByNeighbors(position, _directions, _rulesForNearest, exceptCells);
        excludeBySquares(position, exceptCells);
    }

    /// <summary>Excludes the colours of those pieces beside a position that belong to a match.</summary>
    public void getExcludeColorsByExisitingCombinations(GridPosition positionInModel, List<GridPosition> cellsInCombination)
    {
        foreach (var way in _directions)
            if (cellsInCombination.Contains(positionInModel + way))
                excludedColors.add(colorAt(positionInModel + way), ExcludeColorReason.DontKnow);
    }

    public void removeMatch3ExcludedColors() => excludedColors.remove(ExcludeColorReason.Match3);

    public void removeSameSwitchExcludedColors() => excludedColors.remove(ExcludeColorReason.SwitchColorSame);

    /// <summary>Any colour of the level that is not excluded, or none.</summary>
    public GemColors getPossibleColorExceptExcluded()
    {
        var free = correctColorRange(model.colorLimit);
        return free.Count > 0 ? model.chance.pick(free) : GemColors.NONE;
    }

    /// <summary>Those of the first so many colours that are not excluded. The next question uses the list again.</summary>
    public List<GemColors> correctColorRange(int colorsCount)
    {
        _colors.Clear();
        for (var color = GemColors.RED; (int)color <= colorsCount; color++)
            if (!excludedColors.contains(color))
                _colors.Add(color);
        return _colors;
    }

    /// <summary>The first so many colours in random order. The next question uses the list again.</summary>
    public List<GemColors> getRandomRangeOfColors(int colorLimit)
    {
        _colors.Clear();
        for (var color = GemColors.RED; (int)color <= colorLimit; color++)
            _colors.Add(color);
        model.chance.shuffle(_colors);
        return _colors;
    }

    /// <summary>The colours of the level.</summary>
    public IEnumerable<GemColors> getAvailableColors()
    {
        for (var color = GemColors.RED; (int)color <= model.colorLimit; color++)
            yield return color;
    }

    public IEnumerable<GemColors> getAvailableColorsExcept(GemColors colorToExclude) => getAvailableColors().Where(color => color != colorToExclude);

    /// <summary>Whether the colour would complete a straight line.</summary>
    public bool isColorLeadToCombination(GridPosition position, GemColors color)
    {
        foreach (var (one, other) in _lines)
            if (areCellsLeadToCombination(position, color, one, other))
                return true;
        return false;
    }

    /// <summary>Whether a piece of the colour would complete a line or a square, also with pieces of all colours.</summary>
    public bool wouldMatch(GridPosition position, GemColors color)
    {
        foreach (var (one, other) in _lines)
            if (goesWith(position + one, color) && goesWith(position + other, color))
                return true;
        foreach (var corner in _diagonals)
            if (goesWith(position + corner, color) && goesWith(position + (corner.x, 0), color) && goesWith(position + (0, corner.y), color))
                return true;
        return false;
    }

    /// <summary>Whether both cells at those offsets have the colour.</summary>
    public bool areCellsLeadToCombination(GridPosition position, GemColors color, GridPosition direction1, GridPosition direction2) =>
        colorAt(position + direction1) == color && colorAt(position + direction2) == color;

    /// <summary>Where every colour brings a move, at least none that completes a line.</summary>
    private GemColors getColorWithoutLine(GridPosition position)
    {
        var first = (GemColors)model.chance.range(1, model.colorLimit + 1);
        foreach (var color in getRandomRangeOfColors(model.colorLimit))
            if (!isColorLeadToCombination(position, color))
                return color;
        return first;
    }

    private void excludeByFarPairs(GridPosition position, List<GridPosition>? exceptCells)
    {
        foreach (var way in _directions)
            if (findNeighborColor(position + way + way, exceptCells) is var color and not GemColors.NONE)
                exclude(agree(color, colorAt(position + way + way + way)));
    }

    private void excludeByNeighbors(GridPosition position, GridPosition[] neighbors, GridPosition[][] rules, List<GridPosition>? exceptCells)
    {
        for (var i = 0; i < neighbors.Length; i++)
        {
            var neighbor = position + neighbors[i];
            var color = findNeighborColor(neighbor, exceptCells);
            if (color == GemColors.NONE)
                continue;
            foreach (var offset in rules[i])
                if (agree(color, colorAt(neighbor + offset)) is var common and not GemColors.NONE)
                {
                    exclude(common);
                    break;
                }
        }
    }

    /// <summary>A square counts as threatening unless a piece in it has another colour, so free cells don't help.</summary>
    private void excludeBySquares(GridPosition position, List<GridPosition>? exceptCells)
    {
        for (var i = 0; i < _directions.Length; i++)
        {
            var neighbor = position + _directions[i];
            var color = findNeighborColor(neighbor, exceptCells);
            if (color == GemColors.NONE)
                continue;
            var colors = color == GemColors.MULTICOLOR ? 0u : bit(color);
            foreach (var offset in _rulesForJet[i])
                colors |= squareBits(neighbor + offset);
            if (BitOperations.PopCount(colors) == 1)
                exclude((GemColors)BitOperations.Log2(colors));
        }
    }

    private uint squareBits(GridPosition position)
    {
        if (model.getCell(position) is not { } cell)
            return 0;
        if (cell.entity is not { } entity)
            return cell.isBlockByCellModifier() ? bit(GemColors.MAX) : 0;
        if (entity.hasColor())
            return entity.gemColor == GemColors.MULTICOLOR ? 0 : bit(entity.gemColor);
        return entity.isIngredient() || entity.isCookie() || entity.isBonus() || entity.isAdditionalMovesBonus() ? bit(GemColors.MAX) : 0;
    }

    private void excludeByLines(GridPosition position)
    {
        var own = lineColor(position);
        for (var i = 0; i < _directions.Length; i++)
        {
            var neighbor = position + _directions[i];
            if (!model.isCellExist(neighbor))
                continue;
            foreach (var offset in _rulesForMatch3[i])
                if (model.isCellExist(neighbor + offset)
                    && commonLineColor(own, lineColor(neighbor), lineColor(neighbor + offset)) is var color and not GemColors.NONE)
                {
                    excludedColors.add(color, ExcludeColorReason.Match3);
                    excludedColors.changeExcludeReason(color, ExcludeColorReason.Match3);
                }
        }
    }

    /// <summary>The one colour of three cells of which at most one is still open, else none.</summary>
    private static GemColors commonLineColor(GemColors first, GemColors second, GemColors third)
    {
        var common = GemColors.NONE;
        var open = 0;
        foreach (var color in (ReadOnlySpan<GemColors>)[first, second, third])
        {
            if (color == GemColors.NONE)
                open++;
            else if (color == GemColors.MAX || color != GemColors.MULTICOLOR && common != GemColors.NONE && color != common)
                return GemColors.NONE;
            else if (color != GemColors.MULTICOLOR)
                common = color;
        }
        return open <= 1 ? common : GemColors.NONE;
    }

    /// <summary>The colour of a cell for a line: NONE where one can still come, MAX where none ever will.</summary>
    private GemColors lineColor(GridPosition position)
    {
        if (model.getCell(position) is not { } cell)
            return GemColors.MAX;
        if (cell.entity is not { } entity)
            return cell.isBlockByCellModifier() ? GemColors.MAX : GemColors.NONE;
        if (entity.hasColor())
            return entity.gemColor;
        return entity.isBonus() || entity.isCookie() || entity.isTulip() || entity.isAdditionalMovesBonus() || entity.isIngredient()
            ? GemColors.MAX
            : GemColors.NONE;
    }

    private bool goesWith(GridPosition position, GemColors color) => colorAt(position) is var other && (other == color || other == GemColors.MULTICOLOR);

    private GemColors colorAt(GridPosition position) => model.getCell(position)?.entity?.gemColor ?? GemColors.NONE;

    /// <summary>The colour of a neighbour, unless nothing can follow from it.</summary>
    private GemColors findNeighborColor(GridPosition position, List<GridPosition>? exceptCells) =>
        colorAt(position) is var color && !excludedColors.contains(color) && exceptCells?.Contains(position) != true ? color : GemColors.NONE;

    /// <summary>The colour that two pieces can match in; a piece of all colours goes with any.</summary>
    private static GemColors agree(GemColors one, GemColors other)
    {
        if (one == other || other == GemColors.MULTICOLOR)
            return one;
        return one == GemColors.MULTICOLOR ? other : GemColors.NONE;
    }

    private void exclude(GemColors color) => excludedColors.add(color, ExcludeColorReason.PotentialCombination);

    private static uint bit(GemColors color) => 1u << (int)color;
}
