using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Game.Match3.Model;

/// <summary>On which layer each element lies, and which of several on one cell is on top.</summary>
public static class ModifierLayerHelper
{
    public const int UNDEFINED_LAYER_STARTING_SO = 6;
    public const int HIDDEN_ST_LAYER_STARTING_SO = 2;
    public const int BOTTOM_LAYER_STARTING_SO = 3;
    public const int MIDDLE_LAYER_STARTING_SO = 10;
    public const int PORTAL_LAYER_STARTING_SO = 11;
    public const int TOP_LAYER_STARTING_SO = 12;

    /// <summary>From bottom to top.</summary>
    private static readonly CellModifierTypes[] sortingOrders =
    [
        HIDDEN_STATUE, SPECIAL_ITEM, PARQUET, GRASS, TILES, CARPET, OIL, BASKET, BIRD_HOUSE, CAT_BUSH, STONE, WALLPAPER,
        BOTTLE, BOTTLE_V2, CAT, WOOD_BOX, COLORED_WOOD_BOX, FLOWER_BOX, PENCIL, PIE, BOMB_PIE, CHEST, GENERATOR, WALL,
        PORTAL, COLORED_WALL, WOODEN_PLANK, SPECIAL_ITEM_TILE,
    ];

    private static readonly int[] orderByType = buildOrderByType();

    /// <summary>The layer of the cell on which an element is listed.</summary>
    public static Cell.ModifierLayers getModifierLayer(CellModifierTypes modType) => modType switch
    {
        STONE or WALLPAPER or WOOD_BOX or BOTTLE or BASKET or COLORED_WOOD_BOX or GENERATOR or CAT or FLOWER_BOX or BOTTLE_V2
            or WOODEN_PLANK or BIRD_HOUSE or CAT_BUSH => Cell.ModifierLayers.MIDDLE,
        PORTAL or WALL or COLORED_WALL => Cell.ModifierLayers.TOP,
        _ => Cell.ModifierLayers.BOTTOM,
    };

    public static Cell.ModifierLayers getModifierLayer(EntityModifierTypes modType) =>
        modType == EntityModifierTypes.CHAIN ? Cell.ModifierLayers.MIDDLE : Cell.ModifierLayers.BOTTOM;

    /// <summary>The drawing layer of a cover.</summary>
    public static Modifier.ModifierLayers getEntityModifierLayer(EntityModifierTypes modType) =>
        modType == EntityModifierTypes.CHAIN ? Modifier.ModifierLayers.MIDDLE : Modifier.ModifierLayers.BOTTOM;

    /// <summary>The drawing layer of an element on a cell. It need not agree with the layer on which the cell lists it.</summary>
    public static Modifier.ModifierLayers getCellModifierLayer(CellModifierTypes modType) => modType switch
    {
        HIDDEN_STATUE or SPECIAL_ITEM => Modifier.ModifierLayers.HIDDEN_STATUE,
        PARQUET or TILES or OIL or GRASS or SPECIAL_ITEM_TILE => Modifier.ModifierLayers.BOTTOM,
        STONE or WALLPAPER or WOOD_BOX or BOTTLE or BASKET or COLORED_WOOD_BOX or PENCIL or PIE or CAT or FLOWER_BOX or BOMB_PIE
            or BOTTLE_V2 or BIRD_HOUSE or CAT_BUSH => Modifier.ModifierLayers.MIDDLE,
        WALL or COLORED_WALL => Modifier.ModifierLayers.TOP,
        PORTAL => Modifier.ModifierLayers.PORTAL,
        _ => Modifier.ModifierLayers.UNDEFINED,
    };

    /// <summary>The sorting order of the first element on a drawing layer.</summary>
    public static int getStartingSOByLayer(Modifier.ModifierLayers layer) => layer switch
    {
        Modifier.ModifierLayers.UNDEFINED => UNDEFINED_LAYER_STARTING_SO,
        Modifier.ModifierLayers.HIDDEN_STATUE => HIDDEN_ST_LAYER_STARTING_SO,
        Modifier.ModifierLayers.BOTTOM => BOTTOM_LAYER_STARTING_SO,
        Modifier.ModifierLayers.MIDDLE => MIDDLE_LAYER_STARTING_SO,
        Modifier.ModifierLayers.TOP => TOP_LAYER_STARTING_SO,
        Modifier.ModifierLayers.PORTAL => PORTAL_LAYER_STARTING_SO,
        _ => -1,
    };

    /// <summary>How high an element lies among those of its cell.</summary>
    public static int getSortingOrderForModifier(CellModifierTypes modifierType) =>
        (uint)modifierType < (uint)orderByType.Length ? orderByType[(int)modifierType] : 2;

    private static int[] buildOrderByType()
    {
        var orders = new int[(int)Enum.GetValues<CellModifierTypes>().Max() + 1];
        for (var type = 0; type < orders.Length; type++)
            orders[type] = Array.IndexOf(sortingOrders, (CellModifierTypes)type) + 3;
        return orders;
    }
}
