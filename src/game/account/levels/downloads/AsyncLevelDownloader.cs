using Velmora.Game.Core.Device;
using Velmora.Game.Match3.Model;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Account.Levels.Downloads;

/// <inheritdoc cref="IAsyncLevelDownloader"/>
public sealed class AsyncLevelDownloader(
    ICommandSender commandSender,
    IDeviceIdentifierProvider deviceIdentifierProvider,
    IAsyncLevelPersistenceManager levelPersistenceManager,
    ICachedLevelPersistenceMetadata cachedLevelPersistenceMetadata) : IAsyncLevelDownloader
{
    public async Task<LevelID> dowloadLevelAsync(int level)
    {
        var text = await commandSender.sendCommandAsync(new GetLevelCommand(level, deviceIdentifierProvider.getDeviceId()));
        var response = await JsonConvertAsync.DeserializeObject<GetLevelCommand.Response>(text);
        if (response.status_code != ClientServerAPICodes.StatusCode.SUCCESS)
            throw new DownloadLevelException(response.status_code.ToString());
        if (response.data is not { data: { } description } data)
            throw new DownloadLevelException("Data is null");
        // Stored, it would take the place of a version that can be played.
        LevelChecker.refuseUnplayable(description);
        var levelId = new LevelID(data.level, data.version);
        await levelPersistenceManager.setLevelAsync(description, levelId, data.timestamp);
        // Only a level that is there may be named: the game plays the newest one it knows of.
        cachedLevelPersistenceMetadata.setLevel(levelId);
        return levelId;
    }
}
