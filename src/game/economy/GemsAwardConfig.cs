using Velmora.Game.Content.Configs;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Economy;

/// <inheritdoc cref="IGemsAwardConfig"/>
public sealed class GemsAwardConfig(IConfigProvider configProvider) : IGemsAwardConfig
{
    public int getGemsForBonus(LevelComplexity levelComplexity) =>
        configProvider.getConfig<EconomyConfig>().getGemAwardForBonusActivation(levelComplexity);

    public int getCoinsForMatches(int count) => 0;
}
