using Velmora.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>The worths as the game's designers have set them.</summary>
public sealed class FieldModifiersWorth : DataAsset, IFieldModifiersWorthDataProvider
{
    [Field] private float ICE = 0.15f;
    [Field] private float CHAIN = 0.15f;
    [Field] private float WINDOW = 0.15f;
    [Field] private float STONE = 0.05f;
    [Field] private float PARQUET = 0.05f;
    [Field] private float WALLPAPER = 0.15f;
    [Field] private float WOOD_BOX = 0.15f;
    [Field] private float HIDDEN_STATUE = 0.5f;
    [Field] private float PORTAL;
    [Field] private float WALL = 0.05f;
    [Field] private float BOTTLE = 0.15f;
    [Field] private float BASKET = 0.5f;
    [Field] private float INITIAL_GENERATION_BLOCKER;
    [Field] private float FALL_DOOR;
    [Field] private float TILES = 0.05f;
    [Field] private float INGREDIENT_CATCH;
    [Field] private float COLORED_WOOD_BOX = 0.15f;
    [Field] private float PENCIL = 0.15f;
    [Field] private float PIE = 0.5f;
    [Field] private float BOMB_PIE = 0.5f;
    [Field] private float CHEST = 0.15f;
    [Field] private float GENERATOR;
    [Field] private float CAT = 0.15f;
    [Field] private float OIL = 0.05f;
    [Field] private float COLORED_WALL = 0.5f;
    [Field] private float FLOWER_BOX = 0.15f;
    [Field] private float WOODEN_PLANK = 0.15f;
    [Field] private float BIRD_HOUSE = 0.5f;
    [Field] private float CAT_BUSH = 0.5f;
    [Field] private float GRASS = 0.05f;
    [Field] private float SPECIAL_ITEM_WINDOW_TILE = 0.15f;
    [Field] private float SPECIAL_ITEM = 0.5f;

    public float getWorth(EntityModifierTypes type) => type switch
    {
        EntityModifierTypes.ICE => ICE,
        EntityModifierTypes.CHAIN => CHAIN,
        EntityModifierTypes.WINDOW => WINDOW,
        _ => 0,
    };

    public float getWorth(CellModifierTypes type) => type switch
    {
        CellModifierTypes.STONE => STONE,
        CellModifierTypes.PARQUET => PARQUET,
        CellModifierTypes.WALLPAPER => WALLPAPER,
        CellModifierTypes.WOOD_BOX => WOOD_BOX,
        CellModifierTypes.HIDDEN_STATUE => HIDDEN_STATUE,
        CellModifierTypes.PORTAL => PORTAL,
        CellModifierTypes.WALL => WALL,
        CellModifierTypes.BOTTLE => BOTTLE,
        CellModifierTypes.BASKET => BASKET,
        CellModifierTypes.INITIAL_GENERATION_BLOCKER => INITIAL_GENERATION_BLOCKER,
        CellModifierTypes.FALL_DOOR => FALL_DOOR,
        CellModifierTypes.TILES => TILES,
        CellModifierTypes.INGREDIENT_CATCH => INGREDIENT_CATCH,
        CellModifierTypes.COLORED_WOOD_BOX => COLORED_WOOD_BOX,
        CellModifierTypes.PENCIL => PENCIL,
        CellModifierTypes.PIE => PIE,
        CellModifierTypes.BOMB_PIE => BOMB_PIE,
        CellModifierTypes.CHEST => CHEST,
        CellModifierTypes.GENERATOR => GENERATOR,
        CellModifierTypes.CAT => CAT,
        CellModifierTypes.OIL => OIL,
        CellModifierTypes.COLORED_WALL => COLORED_WALL,
        CellModifierTypes.FLOWER_BOX => FLOWER_BOX,
        CellModifierTypes.WOODEN_PLANK => WOODEN_PLANK,
        CellModifierTypes.BIRD_HOUSE => BIRD_HOUSE,
        CellModifierTypes.CAT_BUSH => CAT_BUSH,
        CellModifierTypes.GRASS => GRASS,
        CellModifierTypes.SPECIAL_ITEM_TILE => SPECIAL_ITEM_WINDOW_TILE,
        CellModifierTypes.SPECIAL_ITEM => SPECIAL_ITEM,
        _ => 0,
    };
}
