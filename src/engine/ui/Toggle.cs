namespace Velmora.Engine;

/// <summary>Something that is on or off, alone or as one choice of a group.</summary>
public sealed class Toggle : Control, IPointerClick
{
    private bool _isOn;
    private ToggleGroup? _group;

    /// <summary>Whether it is on. Raises <see cref="changed"/> only when it differs.</summary>
    [Field] public bool isOn { get => _isOn; set => turn(value, true); }

    /// <summary>The group in which only one can be on.</summary>
    [Field]
    public ToggleGroup? group
    {
        get => _group;
        set
        {
            _group?.remove(this);
            _group = value;
            if (sceneObject != null! && isActiveAndEnabled)
                _group?.add(this);
        }
    }

    /// <summary>What shows while it is on.</summary>
    [Field] public SceneObject? onLook { get; set; }

    /// <summary>What shows while it is off.</summary>
    [Field] public SceneObject? offLook { get; set; }

    /// <summary>Raised with the new state.</summary>
    [Field] public SceneEvent<bool> changed { get; } = new();

    /// <summary>Turns it on or off without telling anybody but its group.</summary>
    public void setQuietly(bool on) => turn(on, false);

    /// <inheritdoc/>
    public void onPointerClick(PointerEvent pointer)
    {
        if (isUsable && !(_isOn && _group is { allowsNone: false }))
            isOn = !_isOn;
    }

    /// <inheritdoc/>
    protected internal override void onEnabled()
    {
        base.onEnabled();
        _group?.add(this);
        showLook();
    }

    /// <inheritdoc/>
    protected internal override void onDisabled()
    {
        base.onDisabled();
        _group?.remove(this);
    }

    private void turn(bool on, bool tells)
    {
        if (_isOn == on)
            return;
        _isOn = on;
        if (on)
            _group?.turnOffOthers(this, tells);
        showLook();
        if (tells && isLive)
            changed.invoke(on);
    }

    private void showLook()
    {
        onLook?.setActive(_isOn);
        offLook?.setActive(!_isOn);
    }
}
