using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Registry;
using Velmora.Game.Net.Transport;
using Velmora.Game.Ui.Popups;
using Scenes = Velmora.Game.App.Scenes.Scenes;

namespace Velmora.Game.Net.Screens;

/// <inheritdoc cref="IReconnectionScreenController"/>
/// <remarks>A drop that is over within some seconds goes unseen.</remarks>
public sealed class ReconnectionScreenController : IReconnectionScreenController, IDisposable
{
    private const float kDelayBeforeShowingPopup = 5;

    private readonly IServiceLocator _serviceLocator;
    private readonly IApplicationActions _applicationActions;
    private readonly Func<IPopupManager> _getPopupManager;
    private readonly ISceneLoader _scenes;
    private DelayedCall? _showPopupCall;
    private bool _isNoticed;

    public ReconnectionScreenController(IServiceLocator serviceLocator, Func<IPopupManager> getPopupManager)
    {
        _serviceLocator = serviceLocator;
        _getPopupManager = getPopupManager;
        _applicationActions = serviceLocator.getService<IApplicationActions>();
        _applicationActions.onResume += showReconnectionScreenWithDelay;
        _scenes = serviceLocator.getService<ISceneLoader>();
        _scenes.onSceneLoaded += onSceneLoaded;
        connectionChecker.attachOnConnectionChanged(onConnectionStatusChanged);
        socket.onDisconnected += showReconnectionScreenWithDelay;
        socket.onConnected += hideReconnectionScreen;
    }

    private IConnectionChecker connectionChecker => _serviceLocator.getService<IConnectionChecker>();

    private ISocketConnectionProvider socket => _serviceLocator.getService<ISocketConnectionProvider>();

    public void showReconnectionScreenWithDelay() =>
        _showPopupCall = World.current.delays.add(kDelayBeforeShowingPopup, true, showUnlessConnected);

    public void hideReconnectionScreen()
    {
        _isNoticed = false;
        _getPopupManager().hidePopup<ReconnectionScreen>();
        _showPopupCall?.cancel();
    }

    public void onConnectionStatusChanged(bool status)
    {
        if (status && socket.isConnectionOpen)
            hideReconnectionScreen();
        else
            showReconnectionScreenWithDelay();
    }

    public void Dispose()
    {
        _applicationActions.onResume = (_applicationActions.onResume - showReconnectionScreenWithDelay)!;
        _scenes.onSceneLoaded -= onSceneLoaded;
        _showPopupCall?.cancel();
    }

    private void showUnlessConnected()
    {
        _isNoticed = !connectionChecker.hasConnection || !socket.isConnectionOpen;
        if (_isNoticed && _getPopupManager().showPopup<ReconnectionScreen>() is { } screen)
            screen.closeCallback = (screen.closeCallback - onClosed)! + onClosed;
    }

    /// <summary>Who plays on without the server isn't asked again in the next scene.</summary>
    private void onClosed(BasePopup screen) => _isNoticed = false;

    /// <summary>The screen has gone with the former scene, and what the new one asks for waits all the same.</summary>
    private void onSceneLoaded(Scenes scene)
    {
        if (_isNoticed)
            showUnlessConnected();
    }
}
