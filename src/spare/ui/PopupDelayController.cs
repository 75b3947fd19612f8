using Velmora.Game.App.Scenes;
using Velmora.Game.Core.Events;
using Velmora.Game.Rooms.Scene;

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
        _eventManager.addListener(RoomSceneEvents.SET_OPENED_BOX_MODE, pause);
        _eventManager.addListener(RoomSceneEvents.START_CHANGE_VARIANT_MODE, pause);
        _eventManager.addListener(RoomSceneEvents.END_OPEN_BOX_MODE, startAnew);
        _eventManager.addListener(RoomSceneEvents.END_CHANGE_VARIANT_MODE, startAnew);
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
        _eventManager.removeListener(RoomSceneEvents.SET_OPENED_BOX_MODE, pause);
        _eventManager.removeListener(RoomSceneEvents.START_CHANGE_VARIANT_MODE, pause);
        _eventManager.removeListener(RoomSceneEvents.END_OPEN_BOX_MODE, startAnew);
        _eventManager.removeListener(RoomSceneEvents.END_CHANGE_VARIANT_MODE, startAnew);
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
