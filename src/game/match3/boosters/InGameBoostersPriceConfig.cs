using Velmora.Game.Content.Configs;
using Velmora.Game.Economy;

namespace Velmora.Game.Match3.Boosters;

/// <summary>Those packs as the economy has them at the moment.</summary>
public sealed class InGameBoostersPriceConfig(IConfigProvider configs) : IInGameBoostersPriceConfig
{
    public int getPrice(InGameBoosterTypes type) => configs.getConfig<EconomyConfig>().getLevelBooster(type).crystals;

    public int getAmmount(InGameBoosterTypes type) => configs.getConfig<EconomyConfig>().getLevelBooster(type).amount;
}
