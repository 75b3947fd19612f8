using Velmora.Game.Economy;

namespace Velmora.Game.Level.Win;

/// <summary>Shows a place for each currency that a level pays.</summary>
public sealed class WinRewardsLocationController : Component
{
    [Field] private Transform _coins = null!;
    [Field] private Transform _crystals = null!;

    public void layoutElements(IReadOnlyDictionary<CurrencyTypes, bool> availableCurrencies)
    {
        _coins.sceneObject.setActive(availableCurrencies.GetValueOrDefault(CurrencyTypes.COINS));
        _crystals.sceneObject.setActive(availableCurrencies.GetValueOrDefault(CurrencyTypes.CRYSTALS));
    }
}
