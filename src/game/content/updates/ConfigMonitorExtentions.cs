namespace Velmora.Game.Content.Updates;

public static class ConfigMonitorExtentions
{
    /// <summary>Ends when the first load has ended.</summary>
    public static Task<IConfigMonitor> ensureConfigsUpdatedAsync(this IConfigMonitor monitor)
    {
        var updated = new TaskCompletionSource<IConfigMonitor>();
        monitor.ensureConfigsUpdated(() => updated.TrySetResult(monitor));
        return updated.Task;
    }
}
