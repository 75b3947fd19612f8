using Velmora.Engine;

namespace Velmora.Game.Match3.Model;

/// <summary>An element on a cell.</summary>
public sealed class CellModifier : Modifier
{
    public override bool hasHP()
    {
        switch (cellModifierType)
        {
            case CellModifierTypes.PARQUET:
            case CellModifierTypes.WALLPAPER:
            case CellModifierTypes.WOOD_BOX:
            case CellModifierTypes.BOTTLE:
            case CellModifierTypes.BASKET:
            case CellModifierTypes.TILES:
            case CellModifierTypes.COLORED_WOOD_BOX:
            case CellModifierTypes.CAT:
            case CellModifierTypes.OIL:
            case CellModifierTypes.FLOWER_BOX:
            case CellModifierTypes.BOTTLE_V2:
            case CellModifierTypes.WOODEN_PLANK:
            case CellModifierTypes.BIRD_HOUSE:
            case CellModifierTypes.CAT_BUSH:
            case CellModifierTypes.GRASS:
            case CellModifierTypes.SPECIAL_ITEM_TILE:
                return true;
            case CellModifierTypes.BOTTLE_V2_TS:
            case CellModifierTypes.BIRD_HOUSE_TS:
            case > CellModifierTypes.SPECIAL_ITEM_TILE:
                Log.error("Cell modifier type is not supported " + cellModifierType);
                return false;
            default:
                return false;
        }
    }
}
