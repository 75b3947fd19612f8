using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>One kind of move that the refill can plant.</summary>
public sealed class PossiblePatternData(BonusTypes type, float patternWorth, int cellsInCombination)
{
    /// <summary>What the move makes.</summary>
    public readonly BonusTypes type = type;

    /// <summary>How many cells it uses up.</summary>
    public readonly int cellsInCombination = cellsInCombination;

    /// <summary>What it is worth to the player.</summary>
    public float patternWorth = patternWorth;
}
