namespace Velmora.Game.Match3.Model;

public static partial class CellData
{
    /// <summary>What a hit reached in a cell. Level targets count hits by it.</summary>
    public enum DamageType
    {
        NONE = 0,
        ENTITY_MODIFIER = 1,
        CELL_MODIFIER = 2,
        BONUS = 3,
        GEM = 4,
        BALL = 5,
        INGREDIENT = 6,
        COOKIE = 7,
        TULIP = 8,
        CANDLE = 9,
        ADDITIONAL_MOVES = 10,
        PENCIL = 11,
        NUT = 12,
        RING_BOX = 13,
        FLOWER_BOX = 14,
        BIRD_HOUSE = 15,
        CAT_BUSH = 16,
        CRYSTAL = 17,
    }
}
