namespace Velmora.Game.Economy.Multiplier;

/// <summary>Knows which currencies are paid out several times just now.</summary>
public interface ICurrencyMultiplierModeEnabler
{
    /// <summary>Raised at each switch, also at one that changes nothing.</summary>
    event Action<(CurrencyTypes curency, bool multiplyMode)> currencyModeChanged;

    bool getCurrencyModeStatus(CurrencyTypes currency);

    /// <summary>1 while the mode is off, and never less.</summary>
    float getMultiplier(CurrencyTypes currency);

    void setMultiplier(CurrencyTypes currency, float multiplier);

    void enableMultiplyCurrencyModeFor(CurrencyTypes currency);

    void disableMultiplyCurrencyModeFor(CurrencyTypes currency);
}
