using Velmora.Game.Match3.Model;

namespace Velmora.Game.Economy;

/// <summary>What the player earns while a level runs.</summary>
public interface IGemsAwardConfig
{
    /// <summary>The crystals for one bonus that goes off.</summary>
    int getGemsForBonus(LevelComplexity levelComplexity);

    int getCoinsForMatches(int count);
}
