namespace Velmora.Game.Match3.Boosters;

/// <summary>Boosters of one type that can be used during a level.</summary>
public sealed class InGameBooster : PlayerBaseBooster
{
    private IInGameBoostersPriceConfig? _priceConfig;

    private IInGameBoostersPriceConfig priceConfig => _priceConfig ??= new InGameBoostersPriceConfig(configs);

    public InGameBoosterTypes getBoosterType() => (InGameBoosterTypes)type;

    protected override int getPrice() => priceConfig.getPrice(getBoosterType());

    protected override int getAddingAmmoount() => priceConfig.getAmmount(getBoosterType());
}
