/*
 * Searches the level for a possible move and leaves it in the model's hintCombination. executeExt
 * passes on the answer of findBestMove, which clears the old hint, gathers the usable bonuses, and
 * then tries findBonusPair, findShape and a lone bonus in that order. Shapes are looked up as
 * bits: BitwiseGameFields turns the level into one field per colour, CombinationSearcher lays the
 * shapes from PatternsProvider over it, and find drops swaps across a wall. Lists and bit rows are
 * reused, so two searches must not overlap, and initialize has to run first because it creates the
 * wall checker.
 */
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching.M3Core;
using Velmora.Game.Match3.Matching.Moves;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching.Hints;

/// <summary>
/// Finds out whether the player has a move, and keeps the best one as the level's hint: two bonuses side by side, else the
/// strongest shape, else a bonus that can go off alone.
/// </summary>
public sealed class SearchMatchesCommand : FieldCommand<Nothing, bool>
{
    /// <summary>
    /// findShape stops at the first kind that has a move, so this order decides the hint. SIMPLE
    /// has to stay last, because a line of three also fits inside the larger lines: where "..S..",
    /// "XXDXX" fits, ".S.", "XDX" fits too.
    /// </summary>
    private readonly BonusTypes[] _combinationTypesByPriority =
        [BonusTypes.RAINBOW, BonusTypes.BOMB, BonusTypes.ROCKET_H, BonusTypes.ROCKET_V, BonusTypes.GLIDER, BonusTypes.SIMPLE];

    private readonly PatternsProvider _patternsProvider = new();
    private readonly BitwiseGameFields _fields = new();
    private readonly List<CombinationPattern> _found = [];
    /// <summary>
    /// Filled by collectBonuses alone, so it shows the field as it was at the last findBestMove.
    /// </summary>
    private readonly List<Cell> _bonuses = [];
    private WallInCombinationChecker _wallChecker = null!;

    /// <summary>Takes the place of the level's hint when the next shape is found, and the other way round.</summary>
    private Combination _spare = new();

    public override void initialize(ILevelController controller)
    {
        name = "SearchMatches";
        base.initialize(controller);
        _wallChecker = createAndInitComponent<WallInCombinationChecker>();
    }

    /// <summary>Whether there is a move; stores the hint.</summary>
    public bool findBestMove()
    {
        var model = controller.levelModel;
        foreach (var cell in model.getAllCells())
            cell.setIsChecksAsBlockByFieldModifier(false);
        // Cleared before the search, so that a level without a move ends with an empty hint and
        // not with the previous one.
        empty(model.hintCombination);
        collectBonuses(model);
        if (findBonusPair(model) || findShape(model))
            return true;
        if (_bonuses.Count == 0)
            return false;
        // No switchCell or targetCell is set, which marks a hint of one cell without a swap.
        model.hintCombination.cells.Add(_bonuses[0]);
        return true;
    }

    /// <summary>Every move of every colour; one swap is listed for each shape that it completes.</summary>
    public List<CombinationPattern> findAllPossibleCombinations() => findAll([.. _patternsProvider.getCombinations()]);

    /// <summary>
    /// A type without a table, such as NONE, makes getPatternByType throw.
    /// </summary>
    public List<CombinationPattern> findAllPossibleCombinationsOfType(BonusTypes combinationType) =>
        findAll(_patternsProvider.getPatternByType(combinationType));

    protected override void executeExt(Nothing data, Success success) => success(findBestMove());

    private static void empty(Combination hint)
    {
        hint.switchCell = null;
        hint.targetCell = null;
        hint.type = BonusTypes.NONE;
        hint.color = GemColors.NONE;
        hint.cells.Clear();
    }

    private void collectBonuses(LevelModel model)
    {
        _bonuses.Clear();
        foreach (var cell in model.getAllCells())
            if (cell.entity is { } entity && entity.isBonus() && !entity.hasAnyModifier() && !cell.isBlockByCellModifier()
                && (!entity.isCurrentBonus(BonusTypes.RAINBOW) || hasRainbowPartner(model, cell)))
                _bonuses.Add(cell);
    }

    /// <summary>A rainbow goes off only with a piece that it can be swapped with.</summary>
    private bool hasRainbowPartner(LevelModel model, Cell rainbow)
    {
        foreach (var neighbor in model.getNeighborCells(rainbow.positionInModel, true, false))
            if (neighbor.entity is { } entity && (entity.isGem() || entity.isCurrentBonus(BonusTypes.RAINBOW)) && !entity.hasAnyModifier()
                && !neighbor.isBlockByCellModifier() && !hasWall(model, rainbow.positionInModel, neighbor.positionInModel))
                return true;
        return false;
    }

    private bool findBonusPair(LevelModel model)
    {
        if (_bonuses.Count < 2)
            return false;
        foreach (var bonus in _bonuses)
            foreach (var neighbor in model.getNeighborCells(bonus.positionInModel, true, false))
            {
                // The list holds only bonuses that passed collectBonuses, so being in it is the
                // whole test for the neighbour. The hint's type and colour stay NONE, as empty
                // left them.
                if (!_bonuses.Contains(neighbor))
                    continue;
                var hint = model.hintCombination;
                hint.cells.Add(bonus);
                hint.cells.Add(neighbor);
                hint.switchCell = bonus;
                hint.targetCell = neighbor;
                return true;
            }
        return false;
    }

    /// <summary>The first kind and colour with a move win; of their moves the one that reaches lowest.</summary>
    private bool findShape(LevelModel model)
    {
        var fields = _fields.read(model);
        foreach (var type in _combinationTypesByPriority)
        {
            var patterns = _patternsProvider.getPatternByType(type);
            foreach (var (_, field) in fields)
            {
                _found.Clear();
                find(model, field, patterns, _found);
                if (_found.Count == 0)
                    continue;
                var best = _found[0];
                // Only a larger end row replaces the best, so on a tie the earlier placement
                // stays: three rows from row 2 and a single row 4 both end in row 4.
                foreach (var pattern in _found)
                    if (pattern.getEndRow() > best.getEndRow())
                        best = pattern;
                showAsHint(model, best, type);
                return true;
            }
        }
        return false;
    }

    private void showAsHint(LevelModel model, in CombinationPattern pattern, BonusTypes type)
    {
        // The two records trade places, so hintCombination becomes another object; a reference
        // taken before the search points at the emptied old record.
        var hint = _spare;
        _spare = model.hintCombination;
        empty(hint);
        pattern.fill(hint, model);
        hint.type = type;
        // Must follow fill, which sets switchCell. When a multicolour piece moves, this is
        // MULTICOLOR and not the colour that was searched.
        hint.color = hint.switchCell!.entity!.entityColorFast();
        model.hintCombination = hint;
    }

    /// <summary>
    /// A multicolour piece has its bit in the field of each colour, so a placement made only of
    /// such pieces is listed once per colour.
    /// </summary>
    private List<CombinationPattern> findAll(List<CombinationPattern> patterns)
    {
        var model = controller.levelModel;
        var all = new List<CombinationPattern>();
        foreach (var (_, field) in _fields.read(model))
            find(model, field, patterns, all);
        return all;
    }

    /// <summary>Adds the placements whose swap crosses no wall.</summary>
    private void find(LevelModel model, in BitwiseGameField field, List<CombinationPattern> patterns, List<CombinationPattern> found)
    {
        // Entries before start come from earlier colours and stay untouched. The rest is packed in
        // place: with start 2 and five entries, a wall at index 3 moves entry 4 to index 3, kept
        // ends at 4 and one entry is cut off.
        var start = found.Count;
        M3Core.CombinationSearcher.findAllPatterns(field, patterns, found);
        var kept = start;
        for (var i = start; i < found.Count; i++)
            if (!hasWall(model, found[i].getSwitchPosition(), found[i].getSwitchDestinationPosition()))
                found[kept++] = found[i];
        found.RemoveRange(kept, found.Count - kept);
    }

    private bool hasWall(LevelModel model, GridPosition from, GridPosition to) =>
        _wallChecker.hasWallBetween(from.x, from.y, to.x, to.y, model);
}
