using System.Numerics;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Colors;

/// <summary>
/// Chooses the colour of a new piece so that it completes no line and, where another colour is free, brings no move either.
/// Colours stay excluded until <see cref="forgetExcluded"/>.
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

    /// <summary>The same from a diagonal neighbour.</summary>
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

    /// <summary>One bit for each colour.</summary>
    private uint _excludedColors;

    /// <summary>How many choices had every colour of the level excluded.</summary>
    public int excludedByColorCount;

    public void forgetExcluded() => _excludedColors = 0;

    /// <summary>The colour for a new piece at a position.</summary>
    public GemColors getPossibleColorByNoCombinationCheck(GridPosition position)
    {
        excludeByFarPairs(position);
        excludeByNeighbors(position, _diagonals, _rulesForDiagonals);
        excludeByNeighbors(position, _directions, _rulesForNearest);
        excludeBySquares(position);
        if (BitOperations.PopCount(_excludedColors) == model.colorLimit)
            excludedByColorCount++;
        excludeByLines(position);

        var free = 0;
        for (var color = 1; color <= model.colorLimit; color++)
            if (!isExcluded((GemColors)color))
                free++;
        return free > 0 ? getFreeColor(model.chance.range(0, free)) : getColorWithoutLine(position);
    }

    /// <summary>Whether the colour would complete a straight line.</summary>
    public bool isColorLeadToCombination(GridPosition position, GemColors color)
    {
        foreach (var way in (ReadOnlySpan<GridPosition>)[(1, 0), (0, 1)])
        {
            var length = 1;
            for (var place = position + way; hasColor(place, color); place += way)
                length++;
            for (var place = position - way; hasColor(place, color); place -= way)
                length++;
            if (length >= 3)
                return true;
        }
        return false;
    }

    private GemColors getFreeColor(int index)
    {
        for (var color = 1; ; color++)
            if (!isExcluded((GemColors)color) && index-- == 0)
                return (GemColors)color;
    }

    /// <summary>Where every colour brings a move, at least none that completes a line.</summary>
    private GemColors getColorWithoutLine(GridPosition position)
    {
        var first = (GemColors)model.chance.range(1, model.colorLimit + 1);
        Span<int> colors = stackalloc int[model.colorLimit];
        for (var i = 0; i < colors.Length; i++)
        {
            var j = model.chance.range(0, i + 1);
            colors[i] = colors[j];
            colors[j] = i + 1;
        }
        foreach (var color in colors)
            if (!isColorLeadToCombination(position, (GemColors)color))
                return (GemColors)color;
        return first;
    }

    private void excludeByFarPairs(GridPosition position)
    {
        foreach (var way in _directions)
            if (colorAt(position + way + way) is var color and not GemColors.NONE && !isExcluded(color))
                exclude(agree(color, colorAt(position + way + way + way)));
    }

    private void excludeByNeighbors(GridPosition position, GridPosition[] neighbors, GridPosition[][] rules)
    {
        for (var i = 0; i < neighbors.Length; i++)
        {
            var neighbor = position + neighbors[i];
            var color = colorAt(neighbor);
            if (color == GemColors.NONE || isExcluded(color))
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
    private void excludeBySquares(GridPosition position)
    {
        for (var i = 0; i < _directions.Length; i++)
        {
            var neighbor = position + _directions[i];
            var color = colorAt(neighbor);
            if (color == GemColors.NONE || isExcluded(color))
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
                if (model.isCellExist(neighbor + offset))
                    exclude(commonLineColor(own, lineColor(neighbor), lineColor(neighbor + offset)));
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

    private GemColors colorAt(GridPosition position) => model.getCell(position)?.entity?.gemColor ?? GemColors.NONE;

    private bool hasColor(GridPosition position, GemColors color) => colorAt(position) == color;

    /// <summary>The colour that two pieces can match in; a piece of all colours goes with any.</summary>
    private static GemColors agree(GemColors one, GemColors other)
    {
        if (one == other || other == GemColors.MULTICOLOR)
            return one;
        return one == GemColors.MULTICOLOR ? other : GemColors.NONE;
    }

    private bool isExcluded(GemColors color) => (_excludedColors & bit(color)) != 0;

    private void exclude(GemColors color)
    {
        if (color != GemColors.NONE)
            _excludedColors |= bit(color);
    }

    private static uint bit(GemColors color) => 1u << (int)color;
}
