/*
 * Labels crash reports with who was playing, on which device and in which build. init() writes
 * these pairs once into CrashReports.current, so a value that changes later keeps its old text
 * there. The level's two values come by another path: a callback given to waitService, since the
 * level service may not be registered when init() runs.
 */
using Velmora.Game.Account.Levels;
using Velmora.Game.App.Platform;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Device;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Tracking;

/// <summary>Gives crash reports the words that help to understand them.</summary>
public sealed class CrashReporter : Component
{
    private const int LOG_LINES = 50;

    public bool inited { get; set; }

    public void init()
    {
        var services = GameSession.getServiceLocator();
        var device = services.getService<IDeviceIdentifierProvider>();
        var reports = CrashReports.current;
        reports.logBufferSize = LOG_LINES;
        reports.setMetadata("playerID", GameSession.getPlayerId().ToString());
        reports.setMetadata("shortPlayerID", GameSession.getShortPlayerId());
        reports.setMetadata("appVersion", ApplicationVersion.text);
        reports.setMetadata("deviceId", device.getDeviceId());
        reports.setMetadata("build BundleId", ApplicationConstants.PACKAGE_ID);
        reports.setMetadata("build Version", ApplicationConstants.ENV.ToString());
        reports.setMetadata("git commit", ApplicationConstants.GIT_COMMIT);
        // The level is read once, when the callback runs; nothing here follows later levels.
        services.waitService<ILevelProgression>(progression =>
        {
            var level = progression.getCurrentLevelId();
            reports.setMetadata("Level Id", level.id.ToString());
            reports.setMetadata("Level version", level.version.ToString());
        });
        // Does not wait for the callback above, so it can be true while the level's values are
        // still missing.
        inited = true;
    }
}
