using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Fall;
using Velmora.Game.Match3.Matching.Moves;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>Lets one finished rocket or bomb shape fall in.</summary>
public sealed class GFF_QuickAutofillWorker : GFF_BaseWorker
{
    private readonly ReadyPatternsHolder _holder = new();
    private readonly List<Cell> _cells = [];
    private ReadyPatternsSearcher _patterns = null!;

    public override void init(ILevelController levelController)
    {
        base.init(levelController);
        _holder.init();
        _patterns = new ReadyPatternsSearcher(model.chance);
    }

    public override void startWorking(List<GridPosition> freeCellsPositions, GFF_StandartMoveData moveData, FallGameFieldVO? plan)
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
            _patterns.setupNextRandomCombinationAfterCurrentTry(_holder, ref doWeNeedMoreTries);
        }
        return false;
    }

    private bool tryToCreateCombination(Cell start, GridPosition[] offsets)
    {
        _cells.Clear();
        _cells.Add(start);
        foreach (var offset in offsets)
        {
            if (model.getCell(start.positionInModel + offset) is not { } cell || !cell.hasGem())
                return false;
            _cells.Add(cell);
        }

        var color = GemColors.NONE;
        foreach (var cell in _cells)
        {
            var own = cell.entity!.gemColor;
            if (own is GemColors.NONE or GemColors.MULTICOLOR)
                continue;
            if (color != GemColors.NONE && color != own)
                return false;
            color = own;
        }
        if (color == GemColors.NONE)
            color = (GemColors)model.chance.range(1, model.colorLimit);
        loger.showAutofillCombinationLog(_patterns.currPattern, color, _cells);
        foreach (var cell in _cells)
            createEntity(color, cell);
        return true;
    }
}
