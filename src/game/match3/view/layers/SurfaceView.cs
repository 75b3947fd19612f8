using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>
/// One cell of a layer that looks like one surface over all its cells. When it changes, its neighbours fit their edges to it.
/// </summary>
public abstract class SurfaceView : ModifierView, IModifierViewComponent
{
    private Modifier _modifier = null!;
    private Action _refreshNeighbours = null!;

    public abstract void updateView(Cell cell, LevelModel levelModel, Modifier modifier, Action? animEndedCallback);

    public override void refresh(Modifier modifier, Cell? ownCell)
    {
        if (ownCell != null)
            updateView(ownCell, ownCell.levelModel, modifier, null);
    }

    public override void onRemoved(Modifier modifier, float viewDestroyDelay)
    {
        if (viewDestroyDelay > 0)
        {
            comeLoose();
            refreshNeighbours();
        }
        base.onRemoved(modifier, viewDestroyDelay);
    }

    /// <summary>Rounds all its edges, so that it can shrink away as a tile of its own.</summary>
    protected abstract void comeLoose();

    protected override void setUp(Modifier modifier) => (_modifier, _refreshNeighbours) = (modifier, refreshNeighbours);

    /// <summary>A field that is being built joins all its surfaces at the end.</summary>
    protected override void show(Modifier modifier)
    {
        if (cell is { levelModel.isFieldCreated: true } place)
            updateView(place, place.levelModel, modifier, _refreshNeighbours);
    }

    private void refreshNeighbours()
    {
        if (cell is not { levelModel.gameField: not null } place)
            return;
        foreach (var neighbour in place.levelModel.getAllNeighbourCells(place).Values)
        {
            if (entity == null)
                neighbour?.updateModifierViewState(_modifier.cellModifierType);
            else if (neighbour?.entity?.getModifierByType(_modifier.entityModifierType) is { } cover)
                cover.modifierView?.refresh(cover, neighbour);
        }
    }
}
