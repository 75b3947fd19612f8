namespace Velmora.Game.Ui.Binding.Seen;

/// <summary>Stores that the player has once seen the object, from the moment on when it is told to watch.</summary>
public sealed class BindItemSeen : BindView
{
    [Field] private string _key = "";

    private ScreenBoundsVisibilityChecker? _visibilityChecker;
    private bool _working;

    /// <inheritdoc/>
    public override void init()
    {
        stop();
        _visibilityChecker = get<ScreenBoundsVisibilityChecker>();
        if (_visibilityChecker == null || !getFullPath(_key).Contains('.'))
            return;
        _visibilityChecker.onChangedVisibility += write;
        write(isOnScreen);
    }

    /// <summary>Begins to watch; what is on the screen already counts.</summary>
    public void startWorking()
    {
        _working = true;
        write(isOnScreen);
    }

    /// <inheritdoc/>
    public override void logValues() => logValue(getFullPath(_key));

    /// <summary>Whether it was on the screen in the last frame.</summary>
    public bool isWithinScreenBounds() => _visibilityChecker is { isVisible: true };

    /// <inheritdoc/>
    protected override void onDestroyed()
    {
        base.onDestroyed();
        stop();
    }

    private bool isOnScreen => sceneObject.isActive && isWithinScreenBounds();

    private void write(bool isVisible)
    {
        if (!_working)
            return;
        writeBack(_key, isVisible);
        if (isVisible)
            stop();
    }

    private void stop()
    {
        if (_visibilityChecker != null)
            _visibilityChecker.onChangedVisibility -= write;
    }
}
