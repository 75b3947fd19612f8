using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// What buttons, toggles and sliders have in common: they can be pressed and switched off, and show it. Where a
/// picture has a neighbour whose name ends in "_pressed" or "_disabled", that one is shown.
/// </summary>
public abstract class Control : Component, IPointerDown, IPointerUp, IPointerEnter, IPointerExit
{
    /// <summary>How the name of a picture ends that is shown while its neighbour is pressed.</summary>
    internal const string PRESSED = "_pressed";

    private bool _interactable = true;
    private bool _isPressed;
    private bool _isInside;
    private Vector2 _shift;
    private Vector3 _fullScale;
    private bool _isSquashed;

    /// <summary>Whether it can be used. Groups around it can forbid that too, without changing its look.</summary>
    [Field]
    public bool interactable
    {
        get => _interactable;
        set
        {
            if (_interactable == value)
                return;
            _interactable = value;
            showState();
        }
    }

    /// <summary>What shows its state; null takes the picture on its own object.</summary>
    [Field] public Graphic? graphic { get; set; }

    /// <summary>The tint of the graphic while it is pressed, where it has no picture for that.</summary>
    [Field] public Color pressedTint { get; set; } = Color.fromBytes(222, 214, 232);

    /// <summary>The tint of the graphic while it can't be used, where it has no picture for that.</summary>
    [Field] public Color disabledTint { get; set; } = Color.fromBytes(200, 196, 216, 190);

    /// <summary>How much its picture brightens under the mouse, 0 to 1.</summary>
    [Field] public float hoverLight { get; set; }

    /// <summary>Whether it looks usable also when it isn't, as on a popup that leaves with the answer.</summary>
    [Field] public bool staysBright { get; set; }

    /// <summary>How small it gets under the finger; 1 keeps its size.</summary>
    [Field] public float pressedScale { get; set; } = 0.96f;

    /// <summary>What moves down with the surface of the button, such as its text.</summary>
    [Field] public Transform? content { get; set; }

    /// <summary>How far the content moves while it is pressed.</summary>
    [Field] public Vector2 pressedShift { get; set; } = new(0, -8);

    /// <summary>How it looks at present.</summary>
    public ControlState state { get; private set; }

    /// <summary>Whether it can be used, by itself and by all groups around it.</summary>
    public bool isUsable => _interactable && isActiveAndEnabled && CanvasGroup.allowsUse(transform);

    /// <summary>Raised when its look changes; for animations of the press.</summary>
    public event Action<ControlState>? onStateChanged;

    /// <inheritdoc/>
    public virtual void onPointerDown(PointerEvent pointer)
    {
        _isPressed = _isInside = isUsable;
        showState();
    }

    /// <inheritdoc/>
    public virtual void onPointerUp(PointerEvent pointer)
    {
        _isPressed = false;
        showState();
    }

    /// <inheritdoc/>
    public void onPointerEnter(PointerEvent pointer)
    {
        _isInside = true;
        showState();
    }

    /// <inheritdoc/>
    public void onPointerExit(PointerEvent pointer)
    {
        _isInside = false;
        showState();
    }

    /// <inheritdoc/>
    protected internal override void onEnabled() => showState();

    /// <inheritdoc/>
    protected internal override void onDisabled()
    {
        _isPressed = _isInside = false;
        showState();
    }

    /// <summary>How the name of the picture ends that shows the present state, where there is one; empty for the normal picture.</summary>
    protected virtual string pictureEnding => state switch
    {
        ControlState.Pressed => PRESSED,
        ControlState.Disabled => "_disabled",
        _ => "",
    };

    /// <summary>Whether changes are news: not while a file is read.</summary>
    protected bool isLive => sceneObject is { isTemplate: false };

    /// <summary>The graphic that shows the state.</summary>
    protected Graphic? shownGraphic => graphic is { isDestroyed: false } ? graphic : get<Graphic>();

    /// <summary>Brings its look up to date.</summary>
    protected void showState()
    {
        if (sceneObject == null!)
            return;
        var next = !_interactable && !staysBright
            ? ControlState.Disabled
            : _isPressed && _isInside ? ControlState.Pressed : ControlState.Normal;
        var hasChanged = next != state;
        state = next;
        show(shownGraphic);
        if (!hasChanged)
            return;
        squash(next == ControlState.Pressed);
        onStateChanged?.Invoke(next);
    }

    private void show(Graphic? shown)
    {
        if (shown == null)
            return;
        var image = shown as Image;
        var special = image?.sprite?.info is { } normal && pictureEnding is { Length: > 0 } ending
            ? Sprites.load(normal.path + ending)
            : null;
        if (image != null)
            (image.stateSprite, image.stateLight) = (special, _isInside && !_isPressed && isUsable ? hoverLight : 0);
        shown.stateTint = special != null || state == ControlState.Normal
            ? Color.white
            : state == ControlState.Pressed ? pressedTint : disabledTint;
        var shift = special != null && state == ControlState.Pressed ? pressedShift : Vector2.Zero;
        if (content is { sceneObject.isDestroyed: false } moved && shift != _shift)
            moved.anchoredPosition += shift - _shift;
        _shift = shift;
    }

    private void squash(bool isDown)
    {
        if (pressedScale == 1 || isDown == _isSquashed)
            return;
        if (isDown && !Tween.isTweened(this))
            _fullScale = transform.localScale;
        _isSquashed = isDown;
        Tween.killAll(this);
        if (!sceneObject.isActive)
        {
            transform.localScale = _fullScale;
            return;
        }
        Tween.to(this, static x => x.transform.localScale, static (x, scale) => x.transform.localScale = scale,
            isDown ? _fullScale * pressedScale : _fullScale, isDown ? 0.06f : 0.18f)
            .ease(isDown ? Ease.OutQuad : Ease.OutBack).inRealTime();
    }
}
