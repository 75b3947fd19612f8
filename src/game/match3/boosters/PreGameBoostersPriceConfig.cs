using Velmora.Game.Content.Configs;
using Velmora.Game.Economy;

namespace Velmora.Game.Match3.Boosters;

/// <summary>Those packs as the economy has them at the moment.</summary>
public sealed class PreGameBoostersPriceConfig(IConfigProvider configs) : IPreGameBoostersPriceConfig
{
    public int getPrice(PreGameBoosterTypes type) => configs.getConfig<EconomyConfig>().getPreLevelBooster(type).crystals;

    public int getAmmount(PreGameBoosterTypes type) => configs.getConfig<EconomyConfig>().getPreLevelBooster(type).amount;
}
