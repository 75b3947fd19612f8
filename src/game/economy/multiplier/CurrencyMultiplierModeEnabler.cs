namespace Velmora.Game.Economy.Multiplier;

/// <inheritdoc cref="ICurrencyMultiplierModeEnabler"/>
public sealed class CurrencyMultiplierModeEnabler : ICurrencyMultiplierModeEnabler
{
    private readonly Dictionary<CurrencyTypes, bool> _modes = [];
    private readonly Dictionary<CurrencyTypes, float> _multipliers = new() { [CurrencyTypes.COINS] = 2 };

    public event Action<(CurrencyTypes curency, bool multiplyMode)> currencyModeChanged = _ => { };

    public bool getCurrencyModeStatus(CurrencyTypes currency) => _modes.GetValueOrDefault(currency);

    public float getMultiplier(CurrencyTypes currency) =>
        getCurrencyModeStatus(currency) ? Math.Max(1, _multipliers.GetValueOrDefault(currency)) : 1;

    public void setMultiplier(CurrencyTypes currency, float multiplier) => _multipliers[currency] = multiplier;

    public void enableMultiplyCurrencyModeFor(CurrencyTypes currency) => setMode(currency, true);

    public void disableMultiplyCurrencyModeFor(CurrencyTypes currency) => setMode(currency, false);

    private void setMode(CurrencyTypes currency, bool isOn)
    {
        _modes[currency] = isOn;
        currencyModeChanged((currency, isOn));
    }
}
