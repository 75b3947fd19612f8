/*
 * Writes what the visibility checker beside it reports to the model under _key, once in init and
 * then at each change.
 */
namespace Velmora.Game.Ui.Binding.Seen;

/// <summary>Stores whether the object is on the screen.</summary>
public sealed class BindScreenBoundsVisibilityChecker : BindView
{
    [Field] private string _key = "";

    private ScreenBoundsVisibilityChecker? _visibilityChecker;

    /// <inheritdoc/>
    public override void init()
    {
        // Lets go of the earlier checker first; otherwise a second init would subscribe write
        // twice.
        stop();
        _visibilityChecker = get<ScreenBoundsVisibilityChecker>();
        if (_visibilityChecker == null || !getFullPath(_key).Contains('.'))
            return;
        // An inactive object is stored as not visible, whatever the checker last found.
        write(sceneObject.isActive && _visibilityChecker.isVisible);
        _visibilityChecker.onChangedVisibility += write;
    }

    /// <inheritdoc/>
    public override void logValues() => logValue(getFullPath(_key));

    /// <summary>Whether it was on the screen in the last frame.</summary>
    public bool IsWithinScreenBounds() => _visibilityChecker is { isVisible: true };

    /// <inheritdoc/>
    protected override void onDestroyed()
    {
        base.onDestroyed();
        stop();
    }

    private void write(bool isVisible) => writeBack(_key, isVisible);

    /// <summary>
    /// Harmless when init returned before subscribing, since removing a handler that was not added
    /// does nothing.
    /// </summary>
    private void stop()
    {
        if (_visibilityChecker != null)
            _visibilityChecker.onChangedVisibility -= write;
    }
}
