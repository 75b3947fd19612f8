using Newtonsoft.Json;
using Velmora.Game.App.Scenes;
using Velmora.Game.Core.Json;
using Velmora.Game.Core.Registry;
using Velmora.Game.Net.Transport;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;
using Scenes = Velmora.Game.App.Scenes.Scenes;

namespace Velmora.Game.Net.Screens;

/// <inheritdoc cref="IMaintenanceController"/>
public sealed class MaintenanceController : IMaintenanceController, IDisposable
{
    private readonly Func<IPopupManager> _getPopupManager;
    private readonly MaintenanceContext _context = new();
    private readonly ISceneLoader _sceneLoader;
    private readonly ISocketConnectionProvider _socketConnectionProvider;
    private ICommandReceiver? _commandReceiver;

    public MaintenanceController(IServiceLocator serviceLocator, Func<IPopupManager> getPopupManager, IModel model)
    {
        _getPopupManager = getPopupManager;
        serviceLocator.waitService<ICommandReceiver>(receiver =>
        {
            _commandReceiver = receiver;
            receiver.addListener(MaintenanceStatusChanged.name, onMaintenanceReceived);
        });
        _sceneLoader = serviceLocator.getService<ISceneLoader>();
        _socketConnectionProvider = serviceLocator.getService<ISocketConnectionProvider>();
        model.registerContext(MaintenanceContext.NAME, _context);
    }

    public void Dispose()
    {
        _commandReceiver?.removeListener(MaintenanceStatusChanged.name, onMaintenanceReceived);
        _sceneLoader.onSceneLoaded -= returnToLobby;
    }

    private void onMaintenanceReceived(string text)
    {
        MaintenanceStatusChanged.Response push;
        try
        {
            push = JsonMapper.read<MaintenanceStatusChanged.Response>(text);
        }
        catch (JsonException error)
        {
            Log.error($"[MaintenanceController] {error.Message}");
            return;
        }
        if (push.data == null)
            return;
        _context.message = push.data.message ?? "";
        if (!push.data.isActive)
            return;
        _socketConnectionProvider.onDisconnected += onSocketDisconnected;
        _socketConnectionProvider.disconnectSocket();
    }

    private void onSocketDisconnected()
    {
        _socketConnectionProvider.onDisconnected -= onSocketDisconnected;
        _sceneLoader.onSceneLoaded -= returnToLobby;
        _sceneLoader.onSceneLoaded += returnToLobby;
        if (_sceneLoader.currentScene == Scenes.Lobby)
            showScreen();
        else
            returnToLobby(_sceneLoader.currentScene);
    }

    /// <summary>Also from a room that was on its way already, such as after a press on Play just before.</summary>
    private void returnToLobby(Scenes loaded)
    {
        if (_sceneLoader.currentScene != Scenes.Lobby)
            _sceneLoader.loadScene(Scenes.Lobby, showScreen);
    }

    private void showScreen() => _getPopupManager().showPopup<MaintenanceScreen>();
}
