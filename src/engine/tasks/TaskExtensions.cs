namespace Velmora.Engine;

/// <summary>Small helpers for tasks.</summary>
public static class TaskExtensions
{
    /// <summary>Marks a task that nobody awaits: an error ends in the log, a cancellation in silence.</summary>
    public static async void forget(this Task task)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
            // Whoever cancelled knows.
        }
        catch (Exception e)
        {
            Log.exception(e, "task");
        }
    }
}
