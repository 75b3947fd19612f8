namespace Velmora.Game.Economy;

/// <summary>The player's balances.</summary>
public interface ICurrencyManager
{
    /// <summary>Raised with a currency and its new balance.</summary>
    event Action<CurrencyTypes, int> onChangedCurrency;

    int getCurrency(CurrencyTypes currencyType);

    void add(CurrencyTypes currencyType, int amount);

    /// <summary>Takes from a balance, never below 0.</summary>
    void remove(CurrencyTypes currencyType, int amount);
}
