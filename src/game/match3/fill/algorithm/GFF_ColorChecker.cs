/*
 * Tests colours by writing them into the cells, asking the searchers what results, and putting the
 * old state back. A colour already present among the cells is the only candidate; otherwise the
 * level's colours are tried in random order until one fits. Each trial goes through recolor, the
 * two checks and restore, sharing _recolored as the record of what to undo. init must run first,
 * as it supplies the model, the searchers and the list of colours.
 */
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Matching.Moves;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>
/// Finds a colour with which the given cells make exactly a move of the wanted kind, and no match. It tries colours out on the
/// field itself and leaves no trace.
/// </summary>
public sealed class GFF_ColorChecker
{
    private readonly CombinationComparer _comparer = new();
    private readonly FieldCombinationSearcher _searcher = new();
    private readonly MatchSearcher _matchSearcher = new();
    /// <summary>
    /// Holds colours 1 to colorLimit as read in init. Shuffling changes only their order, so it
    /// still serves to test whether a colour belongs to the level.
    /// </summary>
    private readonly List<GemColors> _allPossibleColors = [];

    /// <summary>What the cells held before, and stand-ins for those that held nothing.</summary>
    private readonly List<(Cell cell, Entity piece, int color, bool isStandIn)> _recolored = [];
    private readonly Stack<Entity> _standIns = [];
    private LevelModel _model = null!;

    public void init(ILevelController levelController)
    {
        _model = levelController.levelModel;
        _comparer.initialize(levelController);
        _searcher.initialize(levelController);
        _matchSearcher.initialize(levelController);
        _allPossibleColors.Clear();
        for (var color = 1; color <= _model.colorLimit; color++)
            _allPossibleColors.Add((GemColors)color);
    }

    /// <summary>The colour for a move's cells, its start cell first, or NONE. Cells that have a colour already decide it.</summary>
    public GemColors checkCombinationOnColors(GFF_CombinationData combinationData)
    {
        if (!tryFindPresentColor(combinationData.cells, out var present))
            return GemColors.NONE;
        if (present != GemColors.NONE)
            return fits(combinationData, present) ? present : GemColors.NONE;
        _model.chance.shuffle(_allPossibleColors);
        foreach (var color in _allPossibleColors)
            if (fits(combinationData, color))
                return color;
        return GemColors.NONE;
    }

    /// <summary>False when the cells hold two colours, or a bonus.</summary>
    private bool tryFindPresentColor(List<GFF_CellIntoCombinationData> cells, out GemColors present)
    {
        present = GemColors.NONE;
        foreach (var cell in cells)
        {
            // Empty cells, and pieces with no colour or with all colours, do not decide anything
            // and are passed over.
            if (cell.cellObj.entity is not { } entity)
                continue;
            if (entity.isBonus())
                return false;
            var color = entity.entityColorFast();
            if (color is GemColors.NONE or GemColors.MULTICOLOR)
                continue;
            // A second, different colour rules the cells out, and so does a single colour outside
            // the level's range.
            if (present != GemColors.NONE && present != color || !_allPossibleColors.Contains(color))
                return false;
            present = color;
        }
        return true;
    }

    private bool fits(GFF_CombinationData combinationData, GemColors color)
    {
        var cells = combinationData.cells;
        recolor(cells, color);
        // Both checks read the trial colours, so they must finish before restore. The first cell
        // must be the move's start, because the move is looked up from there; finding none gives
        // null, which equals no type. The match check then covers every cell.
        var isFit = _matchSearcher.findCombinationByCell(cells[0].positionInModel)?.type == combinationData.type && !hasMatch(cells);
        restore();
        return isFit;
    }

    private bool hasMatch(List<GFF_CellIntoCombinationData> cells)
    {
        foreach (var cell in cells)
            if (_comparer.compareAndNormalizeRawCombination(_searcher.getRawCombinationsByColor(cell.cellObj)).Count > 0)
                return true;
        return false;
    }

    private void recolor(List<GFF_CellIntoCombinationData> cells, GemColors color)
    {
        foreach (var (cell, _, _) in cells)
        {
            var isStandIn = cell.entity == null;
            if (isStandIn)
                cell.entity = _standIns.TryPop(out var standIn) ? standIn : new Entity { type = (int)EntityTypes.GEM };
            var piece = cell.entity!;
            // The old colour is noted before it is overwritten. Each cell may be listed only once,
            // or the second entry would note the trial colour as the old one.
            _recolored.Add((cell, piece, piece.subtype, isStandIn));
            piece.subtype = (int)color;
        }
    }

    private void restore()
    {
        foreach (var (cell, piece, color, isStandIn) in _recolored)
        {
            piece.subtype = color;
            if (!isStandIn)
                continue;
            // Cells that were empty become empty again, while pieces that were there get back only
            // their colour.
            cell.entity = null;
            _standIns.Push(piece);
        }
        _recolored.Clear();
    }
}
