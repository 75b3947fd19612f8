using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching.M3Core;

public static class PatternsProviderExtentions
{
    /// <summary>The shapes of one kind. Rows of four are ROCKET_H here, although a real row of four makes a vertical rocket.</summary>
    public static List<CombinationPattern> getPatternByType(this PatternsProvider patternsProvider, BonusTypes type) => type switch
    {
        BonusTypes.SIMPLE => patternsProvider.M3Combinations,
        BonusTypes.ROCKET_V => patternsProvider.RocketVCombinations,
        BonusTypes.ROCKET_H => patternsProvider.RocketHCombinations,
        BonusTypes.GLIDER => patternsProvider.GliderCombinations,
        BonusTypes.BOMB => patternsProvider.BombCombinations,
        BonusTypes.RAINBOW => patternsProvider.RainbowCombinations,
        _ => throw new NotImplementedException($"No move shapes make {type}."),
    };
}
