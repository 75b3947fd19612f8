using Velmora.Game.App.Scenes;
using Velmora.Game.Core.Events;

namespace Velmora.Spare.Ui;

/// <inheritdoc/>
public sealed class PopupDelayController : IPopupDelayController, IDisposable
{
    private const float kDelayToShowPopup = 0;
    private const float kDelayToShowPopupAfterBox = 3;

    private readonly ISceneLoader _sceneLoader;
    private readonly IEventManager _eventManager;
    private DelayedCall? _currentDelayedCall;
    private Action? _currentActionToShow;

    /// <summary>Follows the room until it is disposed.</summary>
    public PopupDelayController(ISceneLoader sceneLoader, IEventManager eventManager)
    {
        (_sceneLoader, _eventManager) = (sceneLoader, eventManager);
        _sceneLoader.onSceneLoaded += onSceneLoaded;
        _eventManager.addListener("startShowBoxInside", pause);
        _eventManager.addListener("startChangeVariantMode", pause);
        _eventManager.addListener("endOpenBoxMode", startAnew);
        _eventManager.addListener("endChangeVariantMode", startAnew);
    }

    /// <inheritdoc/>
    public void showWithDelay(Action show)
    {
        _currentActionToShow = show;
        start(kDelayToShowPopup);
    }

    /// <inheritdoc/>
    public void Dispose()
    {
        cancel();
        _sceneLoader.onSceneLoaded -= onSceneLoaded;
        _eventManager.removeListener("startShowBoxInside", pause);
        _eventManager.removeListener("startChangeVariantMode", pause);
        _eventManager.removeListener("endOpenBoxMode", startAnew);
        _eventManager.removeListener("endChangeVariantMode", startAnew);
    }

    private void pause() => _currentDelayedCall?.pause();

    private void startAnew()
    {
        if (_currentDelayedCall is { isPending: true, isPaused: true })
            start(kDelayToShowPopupAfterBox);
    }

    private void start(float delay)
    {
        _currentDelayedCall?.cancel();
        _currentDelayedCall = World.current.delays.add(delay, true, () => _currentActionToShow?.Invoke());
    }

    private void onSceneLoaded(Scenes scene) => cancel();

    private void cancel()
    {
        _currentDelayedCall?.cancel();
        _currentDelayedCall = null;
    }
}
