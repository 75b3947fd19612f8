using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements;

/// <summary>At the end of a turn, a layer takes one more cell for each move that has left it alone.</summary>
public abstract class BaseSpreadCommand(CellModifierTypes type) : FieldCommand<Nothing, Nothing>
{
    /// <summary>A cell beside several cells of the layer is here as often, and so more likely to be taken.</summary>
    private readonly List<Cell> _candidates = [];

    protected LevelModel model => controller.levelModel;

    /// <summary>How many moves have left the layer alone since it last spread; they are forgotten then.</summary>
    protected abstract int takeQuietMoves();

    protected abstract List<Cell> getSuitableNeigbourCells();

    /// <summary>Makes room in the cell that is taken.</summary>
    protected virtual void prepare(Cell cell)
    {
    }

    protected override void executeExt(Nothing data, Success success)
    {
        for (var moves = takeQuietMoves(); moves > 0 && model.haveModifiersOfType(type); moves--)
            addOneMoreOnField();
        success(default);
    }

    /// <summary>The cells beside the layer that it may go to from the one of its own that is given first.</summary>
    protected List<Cell> findNeighbors(Func<Cell, Cell, bool> isSuitable)
    {
        _candidates.Clear();
        foreach (var source in model.getAllCellsWithModifier(type))
            foreach (var neighbor in model.getNeighborCells(source.positionInModel, true, false))
                if (isSuitable(source, neighbor))
                    _candidates.Add(neighbor);
        return _candidates;
    }

    private void addOneMoreOnField()
    {
        if (getSuitableNeigbourCells() is not { Count: > 0 } candidates)
            return;
        var cell = model.chance.pick(candidates);
        prepare(cell);
        controller.lay(cell, type);
        controller.raiseGoal(type, 1);
    }
}
