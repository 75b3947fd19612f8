/*
 * Checks the text of each received level on a worker and remembers the ids of those that are no
 * valid JSON. The constructor subscribes to the downloader, validate fills the set, and the two
 * public members read it under the same lock. A check that is still running doesn't show in their
 * answers yet.
 */
using Velmora.Game.Account.Levels.Downloads;
using Velmora.Game.Match3.Model;
using Velmora.Spare.Core;

namespace Velmora.Spare.Content;

/// <inheritdoc cref="IDownloadLevelsValidator"/>
public sealed class DownloadLevelsValidator : IDownloadLevelsValidator
{
    private readonly Lock _lock = new();
    private readonly HashSet<LevelID> invalidLevelIds = [];

    public DownloadLevelsValidator(ILevelsDownloader levelsDownloader) =>
        levelsDownloader.onLevelDataReceived += (jsonStr, levelID) =>
            World.current.loop.onWorker(() => validate(new LevelValidationData(jsonStr, levelID))).forget();

    public bool hasInvalidData
    {
        get
        {
            lock (_lock)
                return invalidLevelIds.Count > 0;
        }
    }

    public string getInvalidData()
    {
        // Level 12 in version 3 gives the line "12.3"; without invalid levels only the heading is
        // returned.
        lock (_lock)
            return "Impossible to read level data structure of levels: \n"
                + string.Concat(invalidLevelIds.Select(level => $"{level.id}.{level.version}\n"));
    }

    private void validate(LevelValidationData item)
    {
        // Stays outside the lock, so a long text doesn't hold up readers or other workers.
        if (JSONUtils.IsValidJson(item.jsonStr))
            return;
        lock (_lock)
            invalidLevelIds.Add(item.levelID);
    }

    private readonly record struct LevelValidationData(string jsonStr, LevelID levelID);
}
