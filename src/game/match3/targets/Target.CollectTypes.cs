namespace Velmora.Game.Match3.Targets;

public sealed partial class Target
{
    /// <summary>What can be collected. The gem goals have the numbers of their colours.</summary>
    public enum CollectTypes
    {
        NONE = 0,
        RED_GEM = 1,
        YELLOW_GEM = 2,
        BLUE_GEM = 3,
        GREEN_GEM = 4,
        MAGENTA_GEM = 5,
        PINK_GEM = 6,
        MULTICOLOR_GEM = 7,
        INGREDIENT_1 = 8,
        INGREDIENT_2 = 9,
        COOKIE = 10,
        ROCKET = 11,
        BONUS = 12,
        JET = 13,
        BOMB = 14,
        RAINBOW = 15,
        CANDLE = 16,
        PENCIL = 17,
        BALL = 18,
        CRYSTAL = 19,
    }
}
