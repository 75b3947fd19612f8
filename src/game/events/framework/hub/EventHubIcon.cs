namespace Velmora.Game.Events.Framework.Hub;

/// <summary>An icon in the hub, which says when it comes and goes.</summary>
public sealed class EventHubIcon : Component
{
    [Field] private Image _picture = null!;

    /// <summary>What shows while the player is wanted there, such as the word "Claim".</summary>
    [Field] private List<SceneObject> _calls = [];

    public event Action<EventHubIcon>? onIconEnabled;

    public event Action<EventHubIcon>? onIconDisabled;

    public Image picture => _picture;

    public bool isCalling => _calls.Exists(static call => call.activeSelf);

    protected override void onEnabled() => onIconEnabled?.Invoke(this);

    protected override void onDisabled() => onIconDisabled?.Invoke(this);
}
