using Velmora.Game.Match3.Model;

namespace Velmora.Game.Account.Levels.Downloads;

public static class LevelsMonitorExtensions
{
    /// <summary>Ends when the level is here or the first download has ended.</summary>
    public static Task ensureLevelUpdatedAsync(this ILevelsMonitor monitor, LevelID levelId)
    {
        var updated = new TaskCompletionSource();
        monitor.ensureLevelUpdated(levelId, () => updated.TrySetResult());
        return updated.Task;
    }
}
