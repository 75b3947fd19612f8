namespace Velmora.Game.Events.Framework.Timers;

/// <summary>The countdown of an event whose record says how many seconds it has left.</summary>
public sealed class EventCountdown<TData>(string timerKey, IEventDataHolder<TData> holder, Func<TData, int> getSeconds)
    : EventExpirationMonitor(timerKey)
{
    protected override void subscribeOnDataChange() => follow(holder, data => new EventExpirationDataProvider(getSeconds(data)));
}
