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
        string commandName, ICommandSender commandSender, ITimestampHolder playerDataTimestampHolder, PlayerAccountIds ids)
    {
        _commandSender = commandSender;
        this.playerDataTimestampHolder = playerDataTimestampHolder;
        this.ids = ids;
        _responseHandler.registerHandler(commandName, onUploaded);
        _responseHandler.registerErrorHandler(commandName, reason => onUploadError(reason));
    }

    public event Action onStartUploading = () => { };

    public Action onUploadCompleted { get; set; } = () => { };

    public Action<string> onUploadError { get; set; } = _ => { };

    public Action onConflict { get; set; } = () => { };

    /// <summary>The stamp of the progress that this device last had in common with the server.</summary>
    protected ITimestampHolder playerDataTimestampHolder { get; }

    protected PlayerAccountIds ids { get; }

    public void startUploading(bool forceUpload)
    {
        onStartUploading();
        _commandSender.sendCommand(createCommand(forceUpload), _responseHandler);
    }

    protected abstract BaseServerCommand createCommand(bool forceUpload);

    /// <summary>Takes over what the server has accepted.</summary>
    protected abstract void synchronize(PlayerData stored);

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
                synchronize(stored);
                onUploadCompleted();
                break;
            default:
                onUploadError("unknown status code " + reply.status_code);
                break;
        }
    }
}
