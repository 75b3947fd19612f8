using System.Numerics;

namespace Velmora.Game.Events.Framework.Hub;

/// <summary>The icon of one event in the hub, with a copy that can fly across the screen.</summary>
public sealed class EventIcon : Component
{
    private const string APPEAR_TRIGGER_KEY = "Appear";

    [Field] private GameEventType _eventType;
    [Field] private Transform _mainIcon = null!;
    [Field] private Transform _flyIcon = null!;
    [Field] private Animator _animator = null!;
    [Field] private Transform? _flyIconsParent;

    public event Action<EventIcon>? onIconEnabled;

    public event Action<EventIcon>? onIconDisabled;

    public GameEventType Type => _eventType;

    public bool clockwiseRotation => true;

    /// <summary>Where the tokens of a won level land: on the icon, or on what it is put away in.</summary>
    public Transform landing => drawer?.folder.picture.transform ?? _mainIcon;

    /// <summary>Jumps when something lands.</summary>
    public Animator landingAnimator => drawer?.folder.get<Animator>() ?? _animator;

    public bool isMainIconActive => _mainIcon.sceneObject.activeSelf;

    public bool isActive => sceneObject.activeSelf;

    private EventsDrawer? drawer => sceneObject.getInParent<EventsDrawer>() is { isOpen: false } closed ? closed : null;

    public void setMainIconActive(bool isActive) => _mainIcon.sceneObject.setActive(isActive);

    /// <summary>While it flies, the copy lies above the other panels.</summary>
    public void setFlyIconActive(bool isActive)
    {
        _flyIcon.setParent(isActive ? _flyIconsParent ?? transform : transform);
        if (isActive && drawer != null)
            _flyIcon.position = landing.position;
        _flyIcon.sceneObject.setActive(isActive);
    }

    /// <summary>Also its size and turn, so that each flight begins like the first.</summary>
    public void resetFlyIconPosition() => (_flyIcon.localPosition, _flyIcon.localScale, _flyIcon.angle) = (Vector3.Zero, Vector3.One, 0);

    public void playAppearAnimation()
    {
        _animator.resetTrigger(APPEAR_TRIGGER_KEY);
        _animator.setTrigger(APPEAR_TRIGGER_KEY);
    }

    public Transform getFlyTransform() => _flyIcon;

    protected override void onEnabled() => onIconEnabled?.Invoke(this);

    protected override void onDisabled() => onIconDisabled?.Invoke(this);
}
