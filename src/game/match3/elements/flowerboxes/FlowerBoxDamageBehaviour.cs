/*
 * Handles a blow to one flower box and decides whether the whole set goes. The struck box first
 * loses hit points through the callback, and then the boxes of the whole field are read again, so
 * the blow that bares the last box also removes them all.
 */
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Algorithm;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.FlowerBoxes;

/// <summary>Flower boxes keep their last hit point until all boxes of the field are down to it. Then they go together.</summary>
public sealed class FlowerBoxDamageBehaviour(Cell cell, Action changeCellModifierHitPoints) : ISpecialDamageBehaviour
{
    private readonly GFF_SimplePredictor _predictor = new();
    private readonly CellBlockInitiatorInfo _cellBlockInitiator = new(cell);

    public void apply(GemColors destroyColor, EntityExplosionTypes explType, bool isNeighbor)
    {
        if (cell.isCellDamaged() || cell.getHigestModifier()?.cellModifierType != CellModifierTypes.FLOWER_BOX)
            return;
        // A box already at 1 is left as it is. With boxes at 1 and 2, a blow that takes the second
        // to 1 clears both in this same call.
        if (cell.getModifierHitPoints(CellModifierTypes.FLOWER_BOX) > 1)
            changeCellModifierHitPoints();
        var boxes = new List<Cell>(Array.FindAll(cell.levelModel.getAllCells(), box => box.hasFlowerBox()));
        if (boxes.Exists(box => box.getModifierHitPoints(CellModifierTypes.FLOWER_BOX) != 1))
            return;
        // The predictor is given the boxes before the loop takes their modifiers away, so it still
        // finds them standing.
        _predictor.predict(boxes);
        foreach (var box in boxes)
        {
            box.removeModifier(CellModifierTypes.FLOWER_BOX);
            // Each freed cell stays blocked for the explosion time, with the struck cell as the
            // common initiator.
            box.blockCellForAWhile(_cellBlockInitiator, BlockPurpose.ALL, cell.levelModel.gemExplosionTime);
        }
    }
}
