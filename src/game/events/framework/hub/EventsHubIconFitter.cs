namespace Velmora.Game.Events.Framework.Hub;

/// <summary>Fits a frame to icons of any kind.</summary>
public sealed class EventsHubIconFitter : HubFrameFitter<EventHubIcon>
{
    protected override void watch(EventHubIcon icon)
    {
        icon.onIconEnabled += OnIconEnabled;
        icon.onIconDisabled += OnIconDisabled;
    }
}
