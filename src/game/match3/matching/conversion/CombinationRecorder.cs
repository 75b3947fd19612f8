using Velmora.Game.Match3.Fill.Statistics;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching.Conversion;

/// <summary>Counts the matches that the player makes by swaps, by their kinds.</summary>
public sealed class CombinationRecorder(IPlayerFieldBehaviourManager statistics)
{
    private static readonly Dictionary<BonusTypes, string> _bonusTypesNames = new()
    {
        [BonusTypes.SIMPLE] = "assembledMatch3",
        [BonusTypes.ROCKET_H] = "assembledRocket",
        [BonusTypes.ROCKET_V] = "assembledRocket",
        [BonusTypes.GLIDER] = "assembledGlider",
        [BonusTypes.BOMB] = "assembledBomb",
        [BonusTypes.RAINBOW] = "assembledRainbow",
    };

    /// <summary>Matches of falling pieces have no swap, and don't count.</summary>
    public void recordCombinationConvertion(Cell? startSwipeCell, Cell? destinationSwipeCell, BonusTypes bonusType)
    {
        if (startSwipeCell != null && destinationSwipeCell != null && _bonusTypesNames.TryGetValue(bonusType, out var name))
            statistics.addValue(name, 1);
    }
}
