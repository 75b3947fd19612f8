using Velmora.Game.Match3.Matching.M3Core;
using Velmora.Game.Match3.Model;

namespace Velmora.Spare.Match3;

/// <summary>Hands out copies of the tables of move shapes. The search for moves reads the tables itself.</summary>
public sealed class PatternsHolder(PatternsProvider patternsProvider)
{
    public List<CombinationPattern> getCombinationsByType(BonusTypes combinationType) => [.. patternsProvider.getPatternByType(combinationType)];
}
