using System.Collections.Concurrent;

namespace Velmora.Game.Core.Tasks;

/// <summary>
/// Runs save operations one after another, in the order in which they were queued, so that two never write the same file
/// at once. The game does not end before they have.
/// </summary>
public sealed class TaskQueueDispatcher
{
    private readonly ConcurrentQueue<Func<Task>> _queue = new();
    private readonly Routine _processingRoutine;
    private Task _running = Task.CompletedTask;

    public TaskQueueDispatcher(Component owner)
    {
        _processingRoutine = owner.run(process());
        World.current.finishBeforeQuit(() => _processingRoutine.isRunning && (!_queue.IsEmpty || !_running.IsCompleted));
    }

    /// <summary>Any thread may call it; nothing starts inside the call.</summary>
    public void enqueueTask(Func<Task> task) => _queue.Enqueue(task);

    /// <summary>Drops what has not been started and takes nothing more.</summary>
    public void stopAllTasks()
    {
        _queue.Clear();
        _processingRoutine.stop();
    }

    private IEnumerator<Wait> process()
    {
        while (true)
        {
            if (_queue.TryDequeue(out var task))
            {
                _running = start(task);
                yield return Wait.forTask(_running);
            }
            else
            {
                yield return Wait.frame;
            }
        }
    }

    private static async Task start(Func<Task> task) => await task();
}
