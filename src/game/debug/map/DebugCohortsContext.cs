/*
 * Lists the cohorts from the server and moves the player to the one picked. fillContext adds a row
 * for each cohort that isn't disabled, and a last one for leaving; a row's command runs setCohort.
 * That tells the server, clears the cached levels and the progress, stores the new id, downloads
 * the levels again and loads the lobby. The order of these steps matters, since the reset deletes
 * settings too.
 */
using Velmora.Game.Account.Cohorts;
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Levels.Downloads;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Updates;
using Velmora.Game.Core.Constants;
using Velmora.Game.Events;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;
using Velmora.Game.Ui.Binding;
using static Velmora.Game.Debug.DebugActions;

namespace Velmora.Game.Debug.Map;

/// <summary>The cohorts that the server offers. Choosing one begins the game anew.</summary>
public sealed class DebugCohortsContext : DataListContext
{
    public const string Name = "cohorts";

    public async Task fillContext()
    {
        var cohorts = await loadCohorts();
        // Leaving is a cohort with id 0 and takes the same path as joining. This row is there even
        // when the request yields no cohorts.
        AddRange([.. cohorts.Where(static x => !x.disable).Select(static x => new DebugCohortItemContext(x.id, x.name)),
            new DebugCohortItemContext(0, "Exit the Cohort")], false);
    }

    private static async Task<List<CohortsConfig.Cohort>> loadCohorts()
    {
        // The server sends all that a request doesn't hold, so this one holds everything else, and an old list of cohorts.
        var configs = GameSession.service<IConfigProvider>();
        // The real cohort list is replaced by one with only a name, which makes the server send
        // the current list.
        var held = configs.getConfigList().Where(static config => config is not CohortsConfig)
            .Append(new CohortsConfig { name = ConfigNames.COHORTS_CONFIG });
        try
        {
            var reply = await GameSession.service<ICommandSender>()
                .askAsync<GetConfigsCommand.Response>(new GetConfigsCommand(configs.getPackVersion(), held, deviceId));
            return reply.data?.configs?.OfType<CohortsConfig>().FirstOrDefault()?.cohorts ?? [];
        }
        catch (ServerResponseException error)
        {
            // A refused request is logged and counts as an empty list; other exceptions reach the
            // caller.
            Log.warning($"[{nameof(DebugCohortsContext)}] {error.Message}");
            return [];
        }
    }

    private static async Task setCohort(int id)
    {
        // Awaited before anything local is deleted, so an exception here leaves cache and progress
        // untouched.
        await ask(new SetCohortCommand(deviceId, id));
        deleteLevelCache();
        GameSession.service<IProgressReseter>().reset();
        // After the reset, which deletes every setting.
        World.current.settings.setInt(ApplicationConstants.COHORT_ID_PREFS_KEY, id);
        try
        {
            // Both run side by side. The finally below loads the lobby even if one of them fails,
            // as the old progress is already gone.
            await Task.WhenAll(downloadLevels(), reset(GameEventType.StarsEvent));
        }
        finally
        {
            load(Scenes.Lobby);
        }
    }

    private static void deleteLevelCache()
    {
        if (World.current.options.cacheFolder is not { } cache || !Directory.Exists(cache))
            return;
        var levels = Path.Combine(cache, "Levels");
        foreach (var file in Directory.Exists(levels) ? Directory.GetFiles(levels) : [])
            File.Delete(file);
        // The time stamp goes along with the levels it belongs to. File.Delete accepts a file that
        // doesn't exist.
        File.Delete(Path.Combine(cache, LevelServices.TIMESTAMP_FILE));
    }

    /// <summary>
    /// Turns the downloader's completion event into a task that can be awaited; it finishes only
    /// when that event is raised.
    /// </summary>
    private static Task downloadLevels()
    {
        var done = new TaskCompletionSource();
        var downloader = GameSession.service<ILevelsDownloader>();
        downloader.resetTimestamp();
        // Subscribed before the start, so that a download which completes at once isn't missed.
        downloader.onDownloadComplete += onComplete;
        downloader.startDownload();
        return done.Task;

        void onComplete()
        {
            // Unsubscribes itself, so that later downloads don't call a handler whose task is
            // done.
            downloader.onDownloadComplete -= onComplete;
            done.TrySetResult();
        }
    }

    /// <summary>One row of the list.</summary>
    public sealed class DebugCohortItemContext : DataContext
    {
        public DebugCohortItemContext(int cohortId, string cohortName)
        {
            this["cohortId"] = cohortId;
            this["cohortName"] = cohortName;
            // The command can't await, so the task is started and let go.
            this.setCommand("setCohortCommand", () => setCohort(cohortId).forget());
        }
    }
}
