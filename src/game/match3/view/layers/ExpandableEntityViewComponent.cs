/*
 * Finds the neighbours that a surface over pieces joins, checking each position for the subclass's
 * entity modifier type. The arguments travel in a tuple because a static lambda can't capture
 * them.
 */
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>A spreading surface that covers pieces.</summary>
public abstract class ExpandableEntityViewComponent : ExpandableViewComponent
{
    protected abstract EntityModifierTypes kModifierType { get; }

    protected override HasNeigbourData GetNeigbourData(Dictionary<NeigbourCellPosition, Cell?> neigbours, int hp) =>
        HasNeigbourData.find((neigbours, hp, kModifierType),
            static (position, asked) => ModifierViewUtils.hasNeighbour(position, asked.neigbours, asked.hp, asked.kModifierType));
}
