using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching;

/// <summary>Which bonus wins when one group of pieces could make several.</summary>
public static class BonusPriority
{
    /// <summary>The rank of a kind; a smaller number wins.</summary>
    public static int of(BonusTypes type) => type switch
    {
        BonusTypes.RAINBOW => 0,
        BonusTypes.BOMB => 3,
        BonusTypes.ROCKET_H => 6,
        BonusTypes.ROCKET_V => 9,
        BonusTypes.GLIDER => 12,
        _ => 15,
    };
}
