namespace Velmora.Game.Tracking.Events;

/// <summary>The player has signed in; the id that is set tells with which service.</summary>
public sealed class AppleFbLoginEvent(int sessionId) : TrackingEvent(TrackingEventType.APPLE_FB_LOGIN, sessionId)
{
    public string? appleId, facebookId;

    public AppleFbLoginEvent setAppleId(string? id)
    {
        appleId = id;
        return this;
    }

    public AppleFbLoginEvent setFacebookId(string? id)
    {
        facebookId = id;
        return this;
    }
}
