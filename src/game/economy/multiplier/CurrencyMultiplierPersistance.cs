using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Time;

namespace Velmora.Game.Economy.Multiplier;

/// <inheritdoc cref="ICurrencyMultiplierPersistance"/>
public sealed class CurrencyMultiplierPersistance : ICurrencyMultiplierPersistance, IDisposable
{
    private readonly IPlayerPersistenceManager _progress;
    private readonly ICurrencyMultiplierModeEnabler _enabler;

    public CurrencyMultiplierPersistance(IPlayerPersistenceManager progress, ICurrencyMultiplierModeEnabler enabler)
    {
        _progress = progress;
        _enabler = enabler;
        enabler.currencyModeChanged += onModeChanged;
        progress.onSetPlayerData += onProgressSet;
        progress.onClockSet += onClockSet;
    }

    public event Action onTimesSet = static () => { };

    private CurrencyMultiplierData data => _progress.player.currencyMultiplierData;

    public void setTimer(CurrencyTypes currency, int seconds) => data.timerEndTs[currency] = PlayerTime.now + seconds;

    public int getTimer(CurrencyTypes currency) => Math.Max(0, PlayerTime.getSecondsUntil(data.timerEndTs.GetValueOrDefault(currency)));

    public void setActiveState(CurrencyTypes currency, bool isActive) => data.enabled[currency] = isActive;

    public void Dispose()
    {
        _enabler.currencyModeChanged -= onModeChanged;
        _progress.onSetPlayerData -= onProgressSet;
        _progress.onClockSet -= onClockSet;
    }

    private void onProgressSet(PlayerData? player) => onTimesSet();

    private void onClockSet() => onTimesSet();

    private void onModeChanged((CurrencyTypes currency, bool isOn) mode) => setActiveState(mode.currency, mode.isOn);
}
