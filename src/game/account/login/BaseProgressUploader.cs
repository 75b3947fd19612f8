using Newtonsoft.Json;
using Velmora.Game.Account.Progress;
using Velmora.Game.Account.Social;
using Velmora.Game.Core.Json;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Account.Login;

/// <summary>What the full upload and the partial update have in common: the request's ids and the meaning of its reply.</summary>
public abstract class BaseProgressUploader : IProgressUploader
{
    private readonly ICommandSender _commandSender;
    private readonly ResponseHandler _responseHandler = new();

    protected BaseProgressUploader(
        IPlayerPersistenceManager playerPersistence, IPlayerPersistenceManager synchronizedPlayerPersistence,
        ICommandSender commandSender, ITimestampHolder playerDataTimestampHolder, PlayerAccountIds ids)
    {
        this.playerPersistence = playerPersistence;
        this.synchronizedPlayerPersistence = synchronizedPlayerPersistence;
        _commandSender = commandSender;
        this.playerDataTimestampHolder = playerDataTimestampHolder;
        this.ids = ids;
        foreach (var commandName in new[] { UploadUserDataCommand.name, UpdateUserDataCommand.name })
        {
            _responseHandler.registerHandler(commandName, onUploaded);
            _responseHandler.registerErrorHandler(commandName, reason => onUploadError(reason));
        }
    }

    public event Action onStartUploading = () => { };

    public Action onUploadCompleted { get; set; } = () => { };

    public Action<string> onUploadError { get; set; } = _ => { };

    public Action onConflict { get; set; } = () => { };

    protected IPlayerPersistenceManager playerPersistence { get; }

    /// <summary>What the server has confirmed last.</summary>
    protected IPlayerPersistenceManager synchronizedPlayerPersistence { get; }

    /// <summary>The stamp of the progress that this device last had in common with the server.</summary>
    protected ITimestampHolder playerDataTimestampHolder { get; }

    protected PlayerAccountIds ids { get; }

    public void startUploading(bool forceUpload)
    {
        onStartUploading();
        _commandSender.sendCommand(createCommand(forceUpload), _responseHandler);
    }

    protected abstract BaseServerCommand createCommand(bool forceUpload);

    protected UploadUserDataCommand createWholeUpload(bool forceUpload) => new(
        playerPersistence.player, ids.deviceId, ids.appleId, ids.facebookId, playerDataTimestampHolder.timestamp, forceUpload)
    {
        isOnlyOverTimestamp = true,
    };

    private void onUploaded(string text)
    {
        UploadUserDataCommand.Response reply;
        try
        {
            reply = JsonMapper.read<UploadUserDataCommand.Response>(text);
        }
        catch (JsonException error)
        {
            onUploadError(error.Message);
            return;
        }

        switch (reply.status_code)
        {
            case ClientServerAPICodes.StatusCode.ACCOUNTS_CONFLICT:
                onConflict();
                break;
            case ClientServerAPICodes.StatusCode.SUCCESS when reply.data?.userData is { } stored:
                playerDataTimestampHolder.timestamp = reply.data.timestamp;
                synchronizedPlayerPersistence.setPlayerData(stored);
                synchronizedPlayerPersistence.save();
                onUploadCompleted();
                break;
            default:
                onUploadError("unknown status code " + reply.status_code);
                break;
        }
    }
}
