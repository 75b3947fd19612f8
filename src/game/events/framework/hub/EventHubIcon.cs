namespace Velmora.Game.Events.Framework.Hub;

/// <summary>An icon in the hub, which says when it comes and goes.</summary>
public sealed class EventHubIcon : Component
{
    public event Action<EventHubIcon>? onIconEnabled;

    public event Action<EventHubIcon>? onIconDisabled;

    protected override void onEnabled() => onIconEnabled?.Invoke(this);

    protected override void onDisabled() => onIconDisabled?.Invoke(this);
}
