using Velmora.Game.Tracking.Attribution;

namespace Velmora.Game.Tracking.Triggers;

/// <summary>It has become known which advertisement brought the player.</summary>
public sealed class AppleSearchAdsAttributionTriggerPoint : TrackingEventTriggerPoint
{
    private readonly IAttributionDataReceiver _receiver;

    public AppleSearchAdsAttributionTriggerPoint(IAttributionDataReceiver receiver)
    {
        _receiver = receiver;
        receiver.dataRecieved += data => fireOnce("AttributionReceivedKey", data);
    }

    /// <summary>Called when the listeners are there, since the answer may come at once.</summary>
    public void requestData() => _receiver.requestData();
}
