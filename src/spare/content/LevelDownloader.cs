/*
 * Fetches one level from the server and stores it before reporting success. A failed request goes
 * straight to the caller's error callback, while a reply goes to store, which reads, checks and
 * saves it. Each failure there calls error and returns, so complete is reached only once the
 * saving has finished.
 */
using Newtonsoft.Json;
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Levels.Downloads;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Json;
using Velmora.Game.Match3.Model;
using Velmora.Game.Net.Transport;

namespace Velmora.Spare.Content;

/// <inheritdoc cref="ILevelDownloader"/>
public sealed class LevelDownloader(
    ICommandSender commandSender,
    IDeviceIdentifierProvider deviceIdentifierProvider,
    IAsyncLevelPersistenceManager levelPersistenceManager) : ILevelDownloader
{
    public void dowloadLevel(int level, Action<LevelID> complete, Action<string> error)
    {
        var responseHandler = new ResponseHandler();
        // The handler returns before the level is stored, as nobody awaits store; the outcome
        // arrives only through the callbacks.
        responseHandler.registerHandler(GetLevelCommand.name, text => store(text, complete, error).forget());
        responseHandler.registerErrorHandler(GetLevelCommand.name, error);
        commandSender.sendCommand(new GetLevelCommand(level, deviceIdentifierProvider.getDeviceId()), responseHandler);
    }

    private async Task store(string text, Action<LevelID> complete, Action<string> error)
    {
        GetLevelCommand.Response response;
        try
        {
            response = JsonMapper.read<GetLevelCommand.Response>(text);
        }
        catch (JsonException exception)
        {
            Log.exception(exception, nameof(LevelDownloader));
            error(exception.Message);
            return;
        }
        if (response.status_code != ClientServerAPICodes.StatusCode.SUCCESS || response.data is not { data: { } description } data)
        {
            error(response.status_code.ToString());
            return;
        }
        // The request names only the level; which version came is known from the reply.
        var levelId = new LevelID(data.level, data.version);
        try
        {
            // Stands before the saving, so a level that makes it throw isn't stored, and its
            // message goes to error.
            LevelChecker.refuseUnplayable(description);
            await levelPersistenceManager.setLevelAsync(description, levelId, data.timestamp);
        }
        catch (Exception exception)
        {
            Log.exception(exception, nameof(LevelDownloader));
            error(exception.Message);
            return;
        }
        // Outside the try, so an exception from the caller's own callback doesn't lead to a call
        // of error as well.
        complete(levelId);
    }
}
