namespace Velmora.Game.Match3.Boosters;

/// <summary>Boosters of one type that can be chosen before a level.</summary>
public sealed class PreGameBooster : PlayerBaseBooster
{
    private IPreGameBoostersPriceConfig? _priceConfig;

    private IPreGameBoostersPriceConfig priceConfig => _priceConfig ??= new PreGameBoostersPriceConfig(configs);

    public PreGameBoosterTypes getBoosterType() => (PreGameBoosterTypes)type;

    protected override int getPrice() => priceConfig.getPrice(getBoosterType());

    protected override int getAddingAmmoount() => priceConfig.getAmmount(getBoosterType());
}
