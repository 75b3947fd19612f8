using Velmora.Game.Core.Timers;

namespace Velmora.Game.Economy.Multiplier;

/// <inheritdoc cref="ICurrencyMultiplierModeScheduler"/>
public sealed class CurrencyMultiplierModeScheduler : ICurrencyMultiplierModeScheduler
{
    private readonly ITimerManager _timerManager;
    private readonly ICurrencyMultiplierModeEnabler _enabler;
    private readonly ICurrencyMultiplierPersistance _persistance;

    public CurrencyMultiplierModeScheduler(
        ITimerManager timerManager, ICurrencyMultiplierModeEnabler enabler, ICurrencyMultiplierPersistance persistance)
    {
        _timerManager = timerManager;
        _enabler = enabler;
        _persistance = persistance;
        // The save holds no multiplier: only the coins go on after a restart, with the one that the enabler starts with.
        if (persistance.getTimer(CurrencyTypes.COINS) is > 0 and var secondsLeft)
            countDown(CurrencyTypes.COINS, secondsLeft);
    }

    public event Action<CurrencyTypes, int> tick = (_, _) => { };

    public event Action<CurrencyTypes> expire = _ => { };

    public void scheduleFor(CurrencyTypes currency, float multiplier, int seconds)
    {
        if (seconds <= 0)
            return;
        _persistance.setTimer(currency, seconds);
        tick(currency, seconds);
        _enabler.setMultiplier(currency, multiplier);
        countDown(currency, seconds);
    }

    private void countDown(CurrencyTypes currency, int seconds)
    {
        _enabler.enableMultiplyCurrencyModeFor(currency);
        var timer = _timerManager.scheduleTimer($"CurrencyMultiplier_{currency}", seconds);
        timer.onTick += left => tick(currency, left);
        timer.onExpire += () =>
        {
            _enabler.setMultiplier(currency, 1);
            expire(currency);
            _enabler.disableMultiplyCurrencyModeFor(currency);
        };
    }
}
