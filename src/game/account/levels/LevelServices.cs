using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Updates;
using Velmora.Game.Core.Registry;
using Velmora.Game.Net.Transport;
using Velmora.Game.Rooms.Screens.Special;

namespace Velmora.Game.Account.Levels;

/// <summary>Puts the services of the levels on this device together, once the player is known.</summary>
public static class LevelServices
{
    /// <summary>The time of the newest level that a download of all levels has brought; it lies in the cache.</summary>
    public const string TIMESTAMP_FILE = "levelsTimestamp.json";

    private const string BUILT_IN_LEVELS = "Data/Levels";

    /// <summary>
    /// Where the next download of all levels begins, for the tools that make one. The levels that ship with the game carry no
    /// time, so the first download brings every level, whichever cohort the player is in.
    /// </summary>
    public static ITimestampHolder openTimestamp(IApplicationActions applicationActions) => new TimestampHolder(
        applicationActions, World.current.options.cacheFolder is { } cache ? Path.Combine(cache, TIMESTAMP_FILE) : null, static () => 0);

    public static void register(IServiceLocator services)
    {
        if (services.hasService<ILevelProgression>())
            return;
        var folder = Path.Combine(World.current.options.cacheFolder ?? Path.Combine(Path.GetTempPath(), "velmora"), "Levels");
        var files = new LevelPersistenceManager(folder);
        services.registerService<IAsyncLevelPersistenceManager>(files);
        services.registerService<ILevelPersistenceManager>(new EmbeddedLevelPersistenceManager(BUILT_IN_LEVELS, files));
        services.registerService<ILevelLoader>(new CachedLevelLoader(services.getService<ILevelPersistenceManager>()));

        var downloaded = new CachedLevelPersistenceMetadata(folder);
        services.registerService<ICachedLevelPersistenceMetadata>(downloaded);
        var metadata = new GameLevelsMetadata(
            new EmbeddedLevelsMetadata(BUILT_IN_LEVELS), downloaded, services.getService<IConfigProvider>());
        services.registerService<ILevelPersistenceMetadata>(metadata);

        var progress = services.getService<IPlayerPersistenceManager>();
        var levels = new LevelProgression(progress, metadata);
        // A host can extend or change its levels while somebody looks at the room.
        downloaded.onLevelStored += levels.refresh;
        services.waitService<IConfigMonitor>(monitor => monitor.onConfigsUpdated += levels.refresh);
        var progression = new SpecialItemLevelProgression(levels, metadata, progress, services.getService<IConfigProvider>());
        services.registerService<ILevelProgression>(progression);
        if (!services.hasService<ILevelProgressionSwitcher>())
            services.registerService<ILevelProgressionSwitcher>(progression);
        services.registerService<ILevelInfoProvider>(
            new LevelInfoProvider(services.getService<ILevelProgression>(), services.getService<ILevelLoader>()));
    }
}
