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
            worth += data.getWorth(modifier.cellModifierType) * (isFlat(modifier.cellModifierType) ? 1 : modifier.hp);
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

    /// <summary>Elements whose hit points don't count.</summary>
    private static bool isFlat(CellModifierTypes type) => type is CellModifierTypes.HIDDEN_STATUE or CellModifierTypes.BASKET
        or CellModifierTypes.PIE or CellModifierTypes.BOMB_PIE or CellModifierTypes.GENERATOR or CellModifierTypes.COLORED_WALL
        or CellModifierTypes.BIRD_HOUSE or CellModifierTypes.CAT_BUSH or CellModifierTypes.SPECIAL_ITEM;
}
