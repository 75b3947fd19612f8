using Newtonsoft.Json;
using Velmora.Game.App.Scenes;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Screens;
using Velmora.Game.Net.Transport;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;
using Scenes = Velmora.Game.App.Scenes.Scenes;

namespace Velmora.Game.Account.Login;

/// <inheritdoc cref="IApplicationUpdateChecker"/>
/// <remarks>The server decides; this asks it when told to, and keeps the popup in front of the player.</remarks>
public sealed class ApplicationUpdateChecker : IApplicationUpdateChecker, IDisposable
{
    private readonly Func<IPopupManager> _getPopupManager;
    private readonly IModel _model;
    private readonly ResponseHandler _responseHandler = new();
    private readonly IDeviceIdentifierProvider _deviceIdentifierProvider;
    private readonly ISceneLoader _sceneLoader;
    private readonly ICommandSender _commandSender;
    private ICommandReceiver? _commandReceiver;
    private string _text = "";

    public ApplicationUpdateChecker(Func<IPopupManager> getPopupManager, IServiceLocator serviceLocator, IModel model)
    {
        _getPopupManager = getPopupManager;
        _model = model;
        serviceLocator.waitService<IClientServerAPI>(api =>
        {
            api.onGetUserDataResponse += setupReleaseNotes;
            api.onAuthComplete += _ => checkMandatoryUpdate();
        });
        serviceLocator.waitService<ICommandReceiver>(receiver =>
        {
            _commandReceiver = receiver;
            receiver.addListener(ForceUpdateCommand.name, onForceUpdate);
        });
        _deviceIdentifierProvider = serviceLocator.getService<IDeviceIdentifierProvider>();
        _sceneLoader = serviceLocator.getService<ISceneLoader>();
        _sceneLoader.onSceneLoaded += onSceneLoaded;
        _commandSender = serviceLocator.getService<ICommandSender>();
        _responseHandler.registerHandler(GetUserDataCommand.name, onGetUserData);
    }

    public bool needToUpdate { get; private set; }

    public bool isLevelPlayed
    {
        get;
        set
        {
            field = value;
            // The server's word can have come while the level was on its way.
            if (value)
                _getPopupManager().hidePopup<MandatoryUpdatePopup>();
            showIfNeeded();
        }
    }

    public void Dispose()
    {
        _commandReceiver?.removeListener(ForceUpdateCommand.name, onForceUpdate);
        _sceneLoader.onSceneLoaded -= onSceneLoaded;
    }

    private static long rank(string version) =>
        Version.TryParse(version, out var parsed) && parsed.Build >= 0
            ? parsed.Major * 1_000_000L + parsed.Minor * 1_000L + parsed.Build
            : -1;

    private void setupReleaseNotes(GetUserDataCommand.Response reply)
    {
        if (reply.data is not { } data)
            return;
        needToUpdate = data.appllicationUpdate;
        _text = string.Concat((data.releaseNotes ?? [])
            .Where(note => rank(note.Key) >= 0)
            .OrderByDescending(note => rank(note.Key))
            .Select(note => note.Value + "\n"));
    }

    private void checkMandatoryUpdate()
    {
        if (!needToUpdate)
        {
            _getPopupManager().hidePopup<MandatoryUpdatePopup>();
            return;
        }
        _model.registerContext(MandatoryUpdateContext.NAME, new MandatoryUpdateContext(_text));
        showIfNeeded();
    }

    // No level outlives its scene.
    private void onSceneLoaded(Scenes scene) => isLevelPlayed = false;

    private void showIfNeeded()
    {
        if (needToUpdate && !isLevelPlayed)
            _getPopupManager().showPopup<MandatoryUpdatePopup>();
    }

    private void onForceUpdate(string text) => _commandSender.sendCommand(
        new GetUserDataCommand(_deviceIdentifierProvider.getDeviceId(), ApplicationVersion.text), _responseHandler);

    private void onGetUserData(string text)
    {
        try
        {
            setupReleaseNotes(GetUserDataCommand.deserialize(text));
        }
        catch (JsonException error)
        {
            Log.error($"[ApplicationUpdateChecker] {error.Message}");
            return;
        }
        checkMandatoryUpdate();
    }
}
