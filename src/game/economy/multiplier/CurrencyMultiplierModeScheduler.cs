using Velmora.Game.Core.Timers;

namespace Velmora.Game.Economy.Multiplier;

/// <inheritdoc cref="ICurrencyMultiplierModeScheduler"/>
public sealed class CurrencyMultiplierModeScheduler : ICurrencyMultiplierModeScheduler
{
    private const float DOUBLE = 2;

    private readonly ITimerManager _timerManager;
    private readonly ICurrencyMultiplierModeEnabler _enabler;
    private readonly ICurrencyMultiplierPersistance _persistance;

    public CurrencyMultiplierModeScheduler(
        ITimerManager timerManager, ICurrencyMultiplierModeEnabler enabler, ICurrencyMultiplierPersistance persistance)
    {
        _timerManager = timerManager;
        _enabler = enabler;
        _persistance = persistance;
        persistance.onTimesSet += followTimes;
        followTimes();
    }

    public event Action<CurrencyTypes, int> tick = (_, _) => { };

    public event Action<CurrencyTypes> expire = _ => { };

    public void scheduleFor(CurrencyTypes currency, float multiplier, int seconds)
    {
        if (seconds <= 0)
            return;
        seconds += _persistance.getTimer(currency);
        _persistance.setTimer(currency, seconds);
        tick(currency, seconds);
        _enabler.setMultiplier(currency, multiplier);
        countDown(currency, seconds);
    }

    /// <summary>The save holds no multiplier: only the coins go on, and count double, after a restart or with another progress.</summary>
    private void followTimes()
    {
        const CurrencyTypes coins = CurrencyTypes.COINS;
        if (_persistance.getTimer(coins) is > 0 and var secondsLeft)
        {
            if (!_enabler.getCurrencyModeStatus(coins))
                _enabler.setMultiplier(coins, DOUBLE);
            countDown(coins, secondsLeft);
        }
        else if (_enabler.getCurrencyModeStatus(coins))
        {
            _timerManager.removeTimer(getTimerKey(coins));
            end(coins);
        }
    }

    private static string getTimerKey(CurrencyTypes currency) => $"CurrencyMultiplier_{currency}";

    private void countDown(CurrencyTypes currency, int seconds)
    {
        _enabler.enableMultiplyCurrencyModeFor(currency);
        var timer = _timerManager.scheduleTimer(getTimerKey(currency), seconds);
        timer.onTick += left => tick(currency, left);
        timer.onExpire += () => end(currency);
    }

    private void end(CurrencyTypes currency)
    {
        _enabler.setMultiplier(currency, 1);
        expire(currency);
        _enabler.disableMultiplyCurrencyModeFor(currency);
    }
}
