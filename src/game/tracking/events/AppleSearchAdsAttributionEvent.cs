using Velmora.Game.Tracking.Attribution;

namespace Velmora.Game.Tracking.Events;

/// <summary>Tells which advertisement brought the player.</summary>
public sealed class AppleSearchAdsAttributionEvent(int sessionId, AttributionEventData data)
    : TrackingEvent(TrackingEventType.APPLE_SEARCH_ADS_ATTRIBUTION, sessionId)
{
    public AttributionEventData attribution = data;
}
