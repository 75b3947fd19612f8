/*
 * Uploads a range of stored levels, both ends included, one after another. startUpload checks the
 * range and resets the counters; send then posts one level, and onReply sends the next only when
 * the answer is in. A level missing from the store or a failed request stops the run through fail,
 * but a level the server refuses is only logged and the run goes on.
 */
using Newtonsoft.Json;
using Velmora.Game.Account.Levels;
using Velmora.Game.Core.Json;
using Velmora.Game.Match3.Model;
using Velmora.Game.Net.Transport;

namespace Velmora.Spare.Content;

/// <inheritdoc cref="ILevelsUploader"/>
public sealed class LevelsUploader(
    ILevelPersistenceManager levelPersistenceManager,
    ILevelPersistenceMetadata persistenceMetadata,
    ICommandSender commandSender) : ILevelsUploader
{
    private int _levelsCounter;
    private int _levelsToUpload = 1;
    private int _maxLevelToUpload;

    public event Action onUploadStarted = delegate { };

    /// <summary>
    /// Means that the last level was answered, not that the server accepted each one; refusals are
    /// found only in the log.
    /// </summary>
    public event Action onUploadComplete = delegate { };

    public event Action onUploadError = delegate { };

    public double loadPercent { get; private set; }

    public bool isUploading { get; private set; }

    public void startUpload(int from, int to)
    {
        if (to < from)
        {
            Log.error("[LevelsUploader] level from can't be greater that level to");
            onUploadError();
            return;
        }
        // The distance between the ends, used as the divisor for progress. It is 0 for a single
        // level, which send allows for.
        _levelsToUpload = to - from;
        _levelsCounter = 0;
        loadPercent = 0;
        isUploading = true;
        _maxLevelToUpload = to;
        onUploadStarted();
        send(from);
    }

    private void send(int level)
    {
        // Only the highest stored version of a level is sent.
        var levelId = new LevelID(level, persistenceMetadata.getMaxLevelVersion(level));
        if (levelPersistenceManager.getLevel(levelId)?.data is not { } description)
        {
            Log.error($"[LevelsUploader] level {levelId.id}.{levelId.version} doesn't exist");
            fail();
            return;
        }
        // The counter is still 0 at the first send, so a range of one level never divides by its
        // distance of 0. For levels 5 to 8 the second send sets 1/3.
        if (_levelsCounter > 0)
            loadPercent = (float)_levelsCounter / _levelsToUpload;
        var responseHandler = new ResponseHandler();
        // The handler keeps this levelId, from which onReply names a refused level and works out
        // the next one.
        responseHandler.registerHandler(UploadLevelCommand.name, text => onReply(levelId, text));
        responseHandler.registerErrorHandler(UploadLevelCommand.name, error =>
        {
            Log.info("[LevelsUploader] unnable to upload level : " + error);
            loadPercent = 0;
            fail();
        });
        commandSender.sendCommand(new UploadLevelCommand(levelId.id, levelId.version, description, false), responseHandler);
    }

    private void onReply(LevelID levelId, string text)
    {
        if (refusal(text) is { } reason)
            Log.error($"[LevelsUploader] level {levelId.id}.{levelId.version} was refused : {reason}");
        _levelsCounter++;
        if (levelId.id < _maxLevelToUpload)
        {
            send(levelId.id + 1);
            return;
        }
        loadPercent = 1;
        isUploading = false;
        onUploadComplete();
    }

    /// <summary>
    /// Gives null when the server accepted the level, otherwise the reason. An unreadable reply
    /// counts as a refusal, so its exception does not break the chain of sends.
    /// </summary>
    private static string? refusal(string text)
    {
        try
        {
            var status = JsonMapper.read<UploadLevelCommand.Response>(text).status_code;
            return status == ClientServerAPICodes.StatusCode.SUCCESS ? null : status.ToString();
        }
        catch (JsonException error)
        {
            return error.Message;
        }
    }

    private void fail()
    {
        isUploading = false;
        onUploadError();
    }
}
