/*
 * Starts a download for each id without waiting for the one before, and logs each that succeeds;
 * the task ends when all have ended.
 */
using Velmora.Game.Account.Levels.Downloads;

namespace Velmora.Game.Rooms.Screens.Special;

/// <inheritdoc cref="ISpecialLevelsDownloader"/>
public sealed class SpecialLevelsDownloader : ISpecialLevelsDownloader
{
    public Task loadLevels(IEnumerable<int> specialLevels, IAsyncLevelDownloader levelDownloader) =>
        Task.WhenAll(specialLevels.Select(async id =>
            Log.info("SpecialLevelsDownloader load completed " + (await levelDownloader.dowloadLevelAsync(id)).id)));
}
