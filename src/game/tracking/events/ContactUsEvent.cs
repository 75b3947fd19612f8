using Velmora.Game.Tracking.Contact;

namespace Velmora.Game.Tracking.Events;

/// <summary>What has happened in this run, for the support. It is sent at once and never queued.</summary>
public sealed class ContactUsEvent(int sessionId, ContactUsEventDataProvider.Data data)
    : TrackingEvent(TrackingEventType.CONTACT_US, sessionId)
{
    public string transition = data.transition;
    public List<string> exceptions = [.. data.exceptions];
    public List<string> loadingSteps = [.. data.loadingSteps];
}
