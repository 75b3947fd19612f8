/*
 * Numbers the removal goals as level descriptions store them: createTargetByType casts the raw
 * subtype straight to this enum, so renumbering a member would turn the goals of existing levels
 * into different ones.
 */
namespace Velmora.Game.Match3.Targets;

public sealed partial class Target
{
    /// <summary>What can be removed.</summary>
    public enum RemoveTypes
    {
        NONE = 0,
        CHAIN = 1,
        WINDOW = 2,
        ICE = 3,
        WALL = 4,
        WOOD_BOX = 5,
        BOTTLE = 6,
        WALLPAPER = 7,
        BASKET = 8,
        PARQUET = 9,
        HIDDEN_STATUE = 10,
        TULIP = 11,
        COLORED_WOOD_BOX = 12,
        PIE = 13,
        NUT = 14,
        CAT = 15,
        OIL = 16,
        RING_BOX = 17,
        FLOWER_BOX = 18,
        BOMB_PIE = 19,
        BOTTLE_V2 = 20,
        CARPET = 21,
        WOODEN_PLANK = 22,
        CAT_BUSH = 23,
        GRASS = 24,
        SPECIAL_ITEM = 25,
    }
}
