using Velmora.Game.Tracking;

namespace Velmora.Game.App.Session;

/// <summary>Reports to analytics. Those that come before the analytics do wait for them.</summary>
public sealed partial class GameSession
{
    public void InvokeTrackingEvent(Tracking.Tracking type, TrackingParam value) =>
        serviceLocator.waitService<ITrackingSystem>(tracking => tracking.Invoke(type, value));

    public void InvokeTrackingEvent<T>(Tracking.Tracking type, T value) => InvokeTrackingEvent(type, new TrackingParam(value));

    public void InvokeTrackingEvent(Tracking.Tracking type) => InvokeTrackingEvent(type, new TrackingParam());
}
