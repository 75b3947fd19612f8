using Velmora.Game.Core.Registry;
using Velmora.Game.Core.Time;
using Velmora.Game.Core.Timers;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Framework.Timers;

/// <summary>Counts an event's remaining seconds down, for the screens and for those who wait for the end.</summary>
public abstract class EventExpirationMonitor : DataContext, IEventExpirationMonitor
{
    [InjectFromServiceLocator] protected readonly ITimerManager _timerManager = null!;

    private readonly string _timerKey;
    private ITimer? _timer;

    protected EventExpirationMonitor(string timerKey) => (_timerKey, timer, expired) = (timerKey, "", true);

    /// <summary>Raised when the countdown runs out; not when the data says that no time is left.</summary>
    public event Action? onExpired;

    /// <summary>Raised with the whole seconds left.</summary>
    public event Action<int>? onTick;

    public string timer { get => getValue<string>()!; private set => setValue(value); }

    public bool expired { get => getValue<bool>(); private set => setValue(value); }

    public int remainingSeconds { get; private set; }

    public virtual bool isExpired() => expired;

    [OnFieldsInjected]
    public virtual void onInitialized() => subscribeOnDataChange();

    /// <summary>Calls <see cref="onDataChanged"/> with the data held now, and with each that follows.</summary>
    protected abstract void subscribeOnDataChange();

    /// <summary>The usual body of <see cref="subscribeOnDataChange"/>.</summary>
    protected void follow<TData>(IEventDataHolder<TData> holder, Func<TData, IEventExpiratonDataProvider> asExpirationData)
    {
        holder.onDataChanged += data => onDataChanged(asExpirationData(data));
        onDataChanged(asExpirationData(holder.getData()));
    }

    protected void onDataChanged(IEventExpiratonDataProvider data)
    {
        letTimerGo();
        expired = data.cooldown < 1;
        if (expired)
        {
            (timer, remainingSeconds) = ("", 0);
            _timerManager.tryRemoveTimer(_timerKey);
            return;
        }
        _timer = _timerManager.scheduleTimer(_timerKey, data.cooldown);
        _timer.onTick += tick;
        _timer.onExpire += expire;
        tick(data.cooldown);
    }

    private void tick(int seconds)
    {
        remainingSeconds = Math.Max(0, seconds);
        timer = TimeUtils.formatDDHH_HHMMSS(remainingSeconds);
        onTick?.Invoke(seconds);
    }

    private void expire()
    {
        letTimerGo();
        expired = true;
        onExpired?.Invoke();
    }

    private void letTimerGo()
    {
        if (_timer != null)
            (_timer.onTick, _timer.onExpire) = ((_timer.onTick - tick)!, (_timer.onExpire - expire)!);
        _timer = null;
    }
}
