using Newtonsoft.Json;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Platform;
using Velmora.Game.App.Scenes;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Json;
using Velmora.Game.Net.Transport;
using Velmora.Game.Tracking.Firebase;
using Scenes = Velmora.Game.App.Scenes.Scenes;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Game.Account.Login;

/// <inheritdoc cref="IAuthFlow"/>
public sealed class AuthFlow : IAuthFlow
{
    private const string COMPLETED = "Auth Completed";
    private const string SERVER_ID = "ServerId";

    private readonly ICommandSender _commandSender;
    private readonly ResponseHandler _responseHandler = new();
    private readonly IPlayerPersistenceManager _playerPersistenceManager;
    private readonly IPlayerPersistenceManager _synchronizedPlayerData;
    private readonly IProgressUploader _progressUploader;
    private readonly ITimestampHolder _playerDataTimestampHolder;
    private readonly PlayerDataComparer _playerDataComparer = new();
    private readonly IProgressSelector _progressSelector;
    private readonly ISceneLoader _sceneLoader;
    private readonly Func<bool> _isLevelUnderWay;
    private readonly string _deviceId;
    private bool _isPlayerLoaded;
    private bool _isLocalProgress;
    private bool _isRunning;
    private bool _isServersCopyChosen;
    private string _outcome = COMPLETED;
    private string _serverId = "";

    public AuthFlow(
        IPlayerPersistenceManager playerPersistenceManager, IPlayerPersistenceManager syncPersistenceManager,
        ITimestampHolder playerDataTimestampHolder, IProgressUploader progressUploader,
        IDeviceIdentifierProvider deviceIdentifierProvider, ICommandSender commandSender, ISceneLoader sceneLoader,
        IProgressSelector progressSelector, Func<bool> isLevelUnderWay)
    {
        _responseHandler.registerHandler(GetUserDataCommand.name, onGetUserData);
        _responseHandler.registerErrorHandler(GetUserDataCommand.name, complete);
        _responseHandler.registerHandler(CreateUserCommand.name, onCreateUser);
        _responseHandler.registerErrorHandler(CreateUserCommand.name, complete);
        _commandSender = commandSender;
        _deviceId = deviceIdentifierProvider.getDeviceId();
        _playerDataTimestampHolder = playerDataTimestampHolder;
        _playerPersistenceManager = playerPersistenceManager;
        _synchronizedPlayerData = syncPersistenceManager;
        _synchronizedPlayerData.load();
        _progressUploader = progressUploader;
        _progressSelector = progressSelector;
        _isLevelUnderWay = isLevelUnderWay;
        _sceneLoader = sceneLoader;
    }

    public event Action? onUserCreated;

    public event Action<int> onGetUserId = _ => { };

    public event Action<int> onGetFCD = _ => { };

    public event Action<GetUserDataCommand.Response> onGetUserDataResponse = _ => { };

    public event Action<string> onPlayerDataParsingError = _ => { };

    public event Action onUserReset = () => { };

    public event Action onPutOff = () => { };

    public Action<string> onAuthCompleted { get; set; } = _ => { };

    /// <summary>What the server has confirmed last; null also where that was another server.</summary>
    private PlayerData? synchronized => isServerNew ? null : _synchronizedPlayerData.player;

    /// <summary>Copies, stamps and clocks of different servers can't be compared.</summary>
    private bool isServerNew =>
        World.current.settings.getText(SERVER_ID) is { Length: > 0 } known && _serverId != "" && known != _serverId;

    public void startAuth()
    {
        _isRunning = true;
        prepareLocalProgress();
        _commandSender.sendCommand(new GetUserDataCommand(_deviceId, ApplicationVersion.text), _responseHandler);
    }

    private void prepareLocalProgress()
    {
        // What was played since the first login is in memory and newer than any file.
        if (_isPlayerLoaded)
            return;
        _isPlayerLoaded = true;
        if (_playerPersistenceManager.localDataExist)
            _playerPersistenceManager.load();
        // A file that could not be read has been set aside and is not there any more.
        _isLocalProgress = _playerPersistenceManager.localDataExist;
        if (_isLocalProgress)
            return;
        if (_synchronizedPlayerData.player is { } synchronized)
            _playerPersistenceManager.setPlayerData(synchronized.createCopy());
        else
            beginAnew();
    }

    /// <summary>The stamp may be left over from a progress that can't be read any more, and this one doesn't go on from that.</summary>
    private void beginAnew()
    {
        _playerPersistenceManager.setInitialData();
        _playerDataTimestampHolder.timestamp = 0;
    }

    private void onGetUserData(string text)
    {
        GetUserDataCommand.Response reply;
        try
        {
            reply = GetUserDataCommand.deserialize(text);
        }
        catch (JsonException error)
        {
            Log.error($"[AuthFlow] {error.Message}");
            onPlayerDataParsingError(error.Message);
            complete("Remote player data parse error");
            return;
        }
        guard(() => follow(reply));
    }

    private void follow(GetUserDataCommand.Response reply)
    {
        onGetUserDataResponse(reply);
        if (reply.data is { } data)
        {
            _serverId = data.serverId ?? "";
            EnviromentSwitcher.magicUser = data.magicUser;
            storeBeginnerEventsStatus(data.beginnerEventsEnabled);
            setupLogsStatus(data.logs ?? true);
            storeUserId(data.userId, data.shortUserId, data.cohort);
            onGetFCD(data.fcd);
        }
        handleStatus(reply.status_code, reply.data);
        if (reply.data != null && _playerPersistenceManager.player?.settings is { } settings)
            settings.rtba = reply.data.rtba;
    }

    private void handleStatus(StatusCode status, GetUserDataCommand.Response.Data? data)
    {
        if (status is StatusCode.MANDATORY_UPDATE or StatusCode.RESET_USER && putsOff())
            return;
        switch (status)
        {
            case StatusCode.SUCCESS when data?.userData is { } remote:
                decide(remote, data.timestamp, data.lastDeviceId);
                break;
            case StatusCode.SUCCESS:
                complete("The server sent no progress");
                break;
            case StatusCode.USER_NOT_FOUND:
                _commandSender.sendCommand(new CreateUserCommand(_deviceId), _responseHandler);
                break;
            case StatusCode.DATA_NOT_FOUND:
                uploadOver(data?.timestamp ?? 0, true);
                break;
            case StatusCode.MANDATORY_UPDATE when data?.userData is { } remote:
                applyMandatory(remote);
                break;
            case StatusCode.RESET_USER:
                _playerPersistenceManager.setInitialData();
                onUserReset();
                leaveRoom();
                _playerPersistenceManager.save();
                uploadOver(data?.timestamp ?? 0, true);
                break;
            default:
                complete("unknown status code " + status);
                break;
        }
    }

    /// <summary>Nobody is taken out of a level, or asked anything over its field: another login does that when it has ended.</summary>
    private bool putsOff()
    {
        if (!_isLevelUnderWay())
            return false;
        onPutOff();
        complete("Put off until the level has ended");
        return true;
    }

    private void decide(PlayerData remote, int timestamp, string? lastDeviceId)
    {
        // What the chosen copy has since paid or been paid here is no reason to ask again.
        if (_isServersCopyChosen || isSameAs(remote)
            || (synchronized == null ? !isAheadOf(remote) : !hasProgressionAfter(synchronized) && !hasServerFallenBack(remote, timestamp)))
        {
            applyRemotePlayerData(remote, timestamp, lastDeviceId);
        }
        else if (goesOnFrom(remote, timestamp) || _deviceId == lastDeviceId && hasGrownOutOf(remote))
        {
            Log.info("Local changes found. Initiate upload playerData.");
            goOnFrom(remote);
            uploadOver(timestamp, false);
        }
        else if (!putsOff())
        {
            letPlayerChoose(remote, timestamp);
        }
    }

    private bool hasProgressionAfter(PlayerData synchronized) =>
        _isLocalProgress && _playerPersistenceManager.player.uploadDataTime >= synchronized.uploadDataTime && differsFrom(synchronized);

    /// <summary>A server whose store was put back holds less than it has confirmed to this device.</summary>
    private bool hasServerFallenBack(PlayerData remote, int timestamp) =>
        timestamp < _playerDataTimestampHolder.timestamp && differsFrom(remote);

    /// <summary>For when the synchronised copy is lost, and only the two progresses themselves can tell.</summary>
    private bool isAheadOf(PlayerData remote)
    {
        var local = _playerPersistenceManager.player;
        return _isLocalProgress && differsFrom(remote)
            && (isServerNew || local.currentLevel > remote.currentLevel || local.uploadDataTime > remote.uploadDataTime
                || local.currentLevel == remote.currentLevel && local.uploadDataTime == remote.uploadDataTime);
    }

    private bool differsFrom(PlayerData other) => !_playerDataComparer.compare(_playerPersistenceManager.player, other);

    private bool isSameAs(PlayerData remote) => _isLocalProgress && areSame(_playerPersistenceManager.player, remote);

    private bool areSame(PlayerData one, PlayerData other) =>
        _playerDataComparer.compare(one, other) && _playerDataComparer.compare(other, one);

    /// <summary>Whichever device has sent it: the server holds what this one has seen last, and there is nothing to choose.</summary>
    private bool goesOnFrom(PlayerData remote, int timestamp) =>
        timestamp == _playerDataTimestampHolder.timestamp && synchronized is { } known
        && known.uploadDataTime == remote.uploadDataTime && areSame(known, remote);

    /// <summary>
    /// Whether this may be the progress that this device has sent, played on. A new beginning isn't, and neither are saves that came
    /// back from an older copy of their folder.
    /// </summary>
    private bool hasGrownOutOf(PlayerData remote)
    {
        var local = _playerPersistenceManager.player;
        return local.currentLevel >= remote.currentLevel && (isServerNew || local.uploadDataTime >= remote.uploadDataTime)
            && (remote.payments.paid is not [.., var newest] || local.payments.paid.Contains(newest));
    }

    /// <summary>The server holds what this device has sent or seen last, and the progress here goes on from that.</summary>
    private bool bringsNothingNew(PlayerData remote, int timestamp, string? lastDeviceId) =>
        (_deviceId == lastDeviceId || timestamp == _playerDataTimestampHolder.timestamp)
        && _playerPersistenceManager.player.uploadDataTime >= remote.uploadDataTime && isSameAs(remote);

    private void applyRemotePlayerData(PlayerData remote, int timestamp, string? lastDeviceId)
    {
        // Open screens work on the progress in memory, and it can be ahead in what isn't compared, such as a race's standings.
        var isKnown = bringsNothingNew(remote, timestamp, lastDeviceId);
        if (!isKnown && putsOff())
            return;
        var confirmed = remote.createCopy();
        var isMorePaid = learnFrom(remote, _playerPersistenceManager.player);
        noteServersCopy(confirmed);
        if (!isKnown)
        {
            Log.info("Remote player data applied");
            _playerPersistenceManager.setPlayerData(remote);
            leaveRoom();
            // The stamp says from what the saved progress goes on, so it never comes first.
            _playerPersistenceManager.save();
        }
        _playerDataTimestampHolder.timestamp = timestamp;
        // The other devices must not pay it again either.
        if (isMorePaid)
            uploadOver(timestamp, false);
        else
            completeWithServer();
    }

    private bool learnFrom(PlayerData chosen, PlayerData other)
    {
        UnknownMembers.learn(chosen, other);
        return chosen.payments.learnFrom(other.payments, chosen.currencies, _synchronizedPlayerData.player?.payments);
    }

    /// <summary>A room that was built from the former progress would sell boxes that aren't next in the new one.</summary>
    private void leaveRoom()
    {
        if (_sceneLoader.currentScene == Scenes.RoomScene)
            _sceneLoader.loadScene(Scenes.Lobby);
    }

    private void applyMandatory(PlayerData remote)
    {
        Log.info("[AuthFlow] Remote mandatory player data applied");
        learnFrom(remote, _playerPersistenceManager.player);
        _playerPersistenceManager.setPlayerData(remote);
        complete("Mandatory update applied");
        if (_sceneLoader.currentScene != Scenes.Lobby)
            _sceneLoader.loadScene(Scenes.Lobby);
    }

    private void letPlayerChoose(PlayerData remote, int timestamp)
    {
        _progressSelector.onProgressSelected = isRemote => guard(() =>
        {
            _outcome = "Conflict resolved";
            if (isRemote)
            {
                takeServersCopy(remote);
                // Killed after the upload, the game would else take what was refused here for newer, and send it over the choice.
                _playerPersistenceManager.save();
            }
            else
            {
                if (learnFrom(_playerPersistenceManager.player, remote))
                    // The wallet shows what it has paid, and claims are sent.
                    _playerPersistenceManager.setPlayerData(_playerPersistenceManager.player);
                goOnFrom(remote);
            }
            _playerDataTimestampHolder.timestamp = timestamp;
            // While the question stood open, the other device may have played on.
            _isServersCopyChosen = isRemote;
            if (isRemote)
                startAuth();
            else
                uploadOver(timestamp, false);
        });
        _progressSelector.startProgressSelection(_playerPersistenceManager.player, remote);
    }

    private void takeServersCopy(PlayerData remote)
    {
        var confirmed = remote.createCopy();
        learnFrom(remote, _playerPersistenceManager.player);
        noteServersCopy(confirmed);
        _playerPersistenceManager.setPlayerData(remote);
        _sceneLoader.loadScene(Scenes.Lobby);
    }

    /// <summary>Also where the upload is lost, the next login knows that what is here is newer than the server's copy.</summary>
    private void goOnFrom(PlayerData remote)
    {
        var player = _playerPersistenceManager.player;
        player.uploadDataTime = Math.Max(player.uploadDataTime, remote.uploadDataTime);
        _playerPersistenceManager.save();
        noteServersCopy(remote.createCopy());
    }

    private void noteServersCopy(PlayerData copy)
    {
        _synchronizedPlayerData.setPlayerData(copy);
        _synchronizedPlayerData.save();
    }

    /// <summary>Uploads the progress, unless the server holds anything newer than what that stamp names.</summary>
    private void uploadOver(int timestamp, bool isForced)
    {
        _playerDataTimestampHolder.timestamp = timestamp;
        _progressUploader.onUploadCompleted = completeWithServer;
        _progressUploader.onUploadError = complete;
        // Another device was faster: what it stored must be looked at first.
        _progressUploader.onConflict = startAuth;
        _progressUploader.startUploading(isForced);
    }

    private void onCreateUser(string text)
    {
        CreateUserCommand.Response reply;
        try
        {
            reply = JsonMapper.read<CreateUserCommand.Response>(text);
        }
        catch (JsonException error)
        {
            complete(error.Message);
            return;
        }

        if (reply.data is { } data)
        {
            storeUserId(data.userId, data.shortUserId, data.cohort);
            storeBeginnerEventsStatus(data.beginnerEventsEnabled);
        }
        if (reply.status_code != StatusCode.SUCCESS)
        {
            complete("unknown status code " + reply.status_code);
            return;
        }
        onUserCreated?.Invoke();
        uploadOver(0, true);
    }

    // The whole game waits for the login: a listener that fails on its way must not keep it from ending.
    private void guard(Action step)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            Log.exception(error, "login");
            if (_isRunning)
                complete(error.Message);
        }
    }

    private void completeWithServer()
    {
        var settings = World.current.settings;
        if (settings.getText(SERVER_ID) != _serverId)
        {
            settings.setText(SERVER_ID, _serverId);
            settings.save();
        }
        complete(_outcome);
    }

    private void complete(string text)
    {
        _isRunning = _isServersCopyChosen = false;
        _isLocalProgress = true;
        _outcome = COMPLETED;
        onAuthCompleted(text);
    }

    private void storeUserId(int userId, string? shortUserId, int cohort)
    {
        if (userId < 1)
            return;
        onGetUserId(userId);
        FirebaseUserIdSetter.setUserId(userId.ToString());
        var settings = World.current.settings;
        settings.setInt("PlayerId", userId);
        settings.setText("ShortPlayerId", shortUserId ?? "");
        settings.setInt("CohortId", cohort);
    }

    private static void storeBeginnerEventsStatus(bool isEnabled) =>
        World.current.settings.setInt("BeginnerEventsStatus", isEnabled ? 1 : 0);

    private static void setupLogsStatus(bool isEnabled)
    {
        if (World.current.log.handler is LogHandler filter)
            filter.isEnabled = isEnabled;
        World.current.settings.setInt("LogsEnabled", isEnabled ? 1 : 0);
    }
}
