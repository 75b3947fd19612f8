using Velmora.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>A layer that looks like one surface over all its cells.</summary>
public class ExpandableViewComponent : ModifierView
{
    /// <summary>The surface, one for each hit point: the upper ones lie on the lower.</summary>
    [Field] private List<RoundBackgroundComponent> _parts = [];

    public override void refresh(Modifier modifier, Cell? ownCell)
    {
        if (ownCell == null || modifier.hp <= 0)
            return;
        var neighbours = ownCell.levelModel.getAllNeighbourCells(ownCell);
        for (var i = 0; i < _parts.Count; i++)
        {
            var level = i + 1;
            var isShown = modifier.hp >= level;
            _parts[i].sceneObject.setActive(isShown);
            if (isShown)
                _parts[i].setupBorders(HasNeigbourData.find(neighbours, true, neighbour => carries(neighbour, modifier, level)));
        }
    }

    public override void onRemoved(Modifier modifier, float viewDestroyDelay)
    {
        base.onRemoved(modifier, viewDestroyDelay);
        if (viewDestroyDelay > 0)
            refreshNeighbours(modifier);
    }

    protected override void show(Modifier modifier)
    {
        if (cell == null)
            return;
        refresh(modifier, cell);
        refreshNeighbours(modifier);
    }

    /// <summary>Their edges depend on this cell.</summary>
    protected virtual void refreshNeighbours(Modifier modifier)
    {
        if (cell == null)
            return;
        foreach (var neighbour in cell.levelModel.getAllNeighbourCells(cell).Values)
            neighbour?.updateModifierViewState(modifier.cellModifierType);
    }

    protected virtual bool carries(Cell neighbour, Modifier modifier, int hp) =>
        neighbour.getModifierByType(modifier.cellModifierType) is { } same && same.hp >= hp;
}
