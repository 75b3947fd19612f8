using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>Adds up what lies on a cell and on its piece.</summary>
public sealed class GFF_FieldModifiersWorthProvider(IFieldModifiersWorthDataProvider data)
{
    /// <summary>What all elements of a cell are worth, its walls included.</summary>
    public float getCellModifiersWorth(Cell cell)
    {
        var worth = data.getWorth(CellModifierTypes.WALL) * cell.wallsCount;
        foreach (var modifier in cell.getAllModifiers())
            worth += data.getWorth(modifier.cellModifierType) * (ElementTable.of(modifier.cellModifierType).worth.isPerHit ? modifier.hp : 1);
        return worth;
    }

    /// <summary>What the covers of a piece are worth.</summary>
    public float getEntityModifiersWorth(Entity entity)
    {
        var worth = 0f;
        foreach (var modifier in entity.getAllModifiers())
            worth += data.getWorth(modifier.entityModifierType) * modifier.hp;
        return worth;
    }
}
