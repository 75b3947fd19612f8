using Velmora.Game.Events.Framework.Hub;

namespace Velmora.Spare.Events;

/// <summary>Fits a frame to the icons of events. No template has it today.</summary>
public sealed class EventsHubContentFitter : HubFrameFitter<EventIcon>
{
    protected override void watch(EventIcon icon)
    {
        icon.onIconEnabled += OnIconEnabled;
        icon.onIconDisabled += OnIconDisabled;
    }
}
