/*
 * Plants at most one finished shape per call: startWorking goes through the free cells in order
 * and stops at the first gem cell around which a shape fits. For each start the searcher draws
 * kind, layout and direction, and the holder turns that draw into offsets. init must run first,
 * because it builds the searcher from the model's chance.
 */
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Fall;
using Velmora.Game.Match3.Matching.Moves;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>Lets one finished rocket or bomb shape fall in.</summary>
public sealed class GFF_QuickAutofillWorker : GFF_BaseWorker
{
    private readonly ReadyPatternsHolder _holder = new();
    private readonly GFF_CombinationData _combinationData = new();
    private ReadyPatternsSearcher _patterns = null!;

    public override void init(ILevelController levelController)
    {
        base.init(levelController);
        _holder.init();
        _patterns = new ReadyPatternsSearcher(model.chance);
    }

    public override void startWorking(List<GridPosition> freeCellsPositions, GFF_BaseMoveData moveData, FallGameFieldVO? plan)
    {
        fallPlan = plan;
        foreach (var position in freeCellsPositions)
            if (model.getCell(position) is { } start && start.hasGem() && tryToCreateCombination(start))
                return;
    }

    private bool tryToCreateCombination(Cell start)
    {
        _patterns.startWorkWithPatterns(_holder);
        _patterns.getRandomCombinationAndDirectionIndecies();
        var doWeNeedMoreTries = true;
        while (doWeNeedMoreTries)
        {
            if (_holder.getCombinationPatternForAutofill(_patterns) is { } offsets && tryToCreateCombination(start, offsets))
                return true;
            // Strikes out the failed draw and picks another; the flag turns false once no kind is
            // left, which ends the loop.
            _patterns.setupNextRandomCombinationAfterCurrentTry(_holder, ref doWeNeedMoreTries);
        }
        return false;
    }

    private bool tryToCreateCombination(Cell start, GridPosition[] offsets)
    {
        // The data object is shared by all tries, so cells left by a failed shape must go first.
        _combinationData.clear();
        _combinationData.addCell(start, false);
        foreach (var offset in offsets)
        {
            if (model.getCell(start.positionInModel + offset) is not { } cell || !cell.hasGem())
                return false;
            _combinationData.addCell(cell, false);
        }

        var color = GemColors.NONE;
        foreach (var cell in _combinationData.cells)
        {
            var own = cell.cellObj.entity!.gemColor;
            // NONE and MULTICOLOR go with anything: NONE, A, A gives A, while A, B is refused
            // below.
            if (own is GemColors.NONE or GemColors.MULTICOLOR)
                continue;
            if (color != GemColors.NONE && color != own)
                return false;
            color = own;
        }
        // No cell has fixed a colour, so chance picks one within the level's colour limit.
        if (color == GemColors.NONE)
            color = (GemColors)model.chance.range(1, model.colorLimit);
        _combinationData.type = _patterns.currPattern;
        _combinationData.color = color;
        loger.showAutofillCombinationLog(_combinationData);
        // Pieces are created only after all checks, so a refused shape leaves the field as it was.
        foreach (var cell in _combinationData.cells)
            createEntity(color, cell.cellObj);
        return true;
    }
}
