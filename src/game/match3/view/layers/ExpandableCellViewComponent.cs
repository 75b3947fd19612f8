/*
 * Finds the neighbours that a surface on cells joins, by the cell modifier type that the subclass
 * names. The base class asks for them when it draws the borders.
 */
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>A spreading surface that lies on cells.</summary>
public abstract class ExpandableCellViewComponent : ExpandableViewComponent
{
    protected abstract CellModifierTypes kModifierType { get; }

    protected override HasNeigbourData GetNeigbourData(Dictionary<NeigbourCellPosition, Cell?> neigbours, int hp) =>
        ModifierViewUtils.findNeighbours(neigbours, hp, kModifierType);
}
