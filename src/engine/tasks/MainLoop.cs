using System.Collections.Concurrent;
using System.Diagnostics;

namespace Velmora.Engine;

/// <summary>Brings awaiting code back to the main thread, each wait in the phase that it asked for.</summary>
public sealed class MainLoop : SynchronizationContext
{
    private sealed class Waiting(Func<bool> condition, CancellationToken token)
    {
        internal readonly TaskCompletionSource source = new();
        internal readonly Func<bool> condition = condition;
        internal readonly CancellationToken token = token;
    }

    private readonly World _world;
    private readonly ConcurrentQueue<(SendOrPostCallback callback, object? state)> _posted = new();
    private readonly List<Waiting>[] _waiting;
    private readonly object _news = new();
    private int _pending;

    internal MainLoop(World world)
    {
        _world = world;
        _waiting = new List<Waiting>[(int)FramePhase.EndOfFrame + 1];
        for (var i = 0; i < _waiting.Length; i++)
            _waiting[i] = [];
    }

    /// <summary>Runs an action on the main thread, in the next phase that takes posted work.</summary>
    public void post(Action action) => Post(static state => ((Action)state!)(), action);

    /// <inheritdoc/>
    public override void Post(SendOrPostCallback callback, object? state)
    {
        _posted.Enqueue((callback, state));
        lock (_news)
            Monitor.PulseAll(_news);
    }

    /// <inheritdoc/>
    public override void Send(SendOrPostCallback callback, object? state)
    {
        if (_world.isMainThread)
        {
            callback(state);
            return;
        }
        using var done = new ManualResetEventSlim();
        post(() =>
        {
            callback(state);
            done.Set();
        });
        done.Wait();
    }

    /// <inheritdoc/>
    public override SynchronizationContext CreateCopy() => this;

    /// <summary>Runs work on another thread; the task ends on the main thread. Headless clocks stand still meanwhile.</summary>
    public Task<T> onWorker<T>(Func<T> work, CancellationToken token = default)
    {
        var source = new TaskCompletionSource<T>();
        var hold = this.hold();
        ThreadPool.UnsafeQueueUserWorkItem(_ =>
        {
            World.enter(_world);
            T result = default!;
            Exception? error = null;
            try
            {
                token.ThrowIfCancellationRequested();
                result = work();
            }
            catch (Exception e)
            {
                error = e;
            }
            World.enter(null);
            post(() =>
            {
                hold.Dispose();
                if (error is OperationCanceledException)
                    source.TrySetCanceled(token);
                else if (error != null)
                    source.TrySetException(error);
                else
                    source.TrySetResult(result);
            });
        }, null);
        return source.Task;
    }

    /// <summary>Whether work on another thread has yet to end.</summary>
    public bool hasPendingWork => Volatile.Read(ref _pending) > 0;

    /// <summary>Runs work on another thread; the task ends on the main thread.</summary>
    public Task onWorker(Action work, CancellationToken token = default) => onWorker(() =>
    {
        work();
        return true;
    }, token);

    /// <summary>
    /// Keeps a headless clock from going on until the result is disposed: for answers that come from outside the frame loop.
    /// </summary>
    public IDisposable hold()
    {
        Interlocked.Increment(ref _pending);
        return new Hold(this);
    }

    internal Task wait(Func<bool> condition, FramePhase phase, CancellationToken token)
    {
        if (token.IsCancellationRequested)
            return Task.FromCanceled(token);
        var waiting = new Waiting(condition, token);
        _waiting[(int)phase].Add(waiting);
        return waiting.source.Task;
    }

    /// <summary>
    /// Runs what was posted, or as much of it as one picture should bear. Where the clock must not depend on the machine, runs
    /// everything and waits for pending work first.
    /// </summary>
    internal void runPosted(bool waitForWork)
    {
        while (true)
        {
            for (var left = _posted.Count; left > 0 && !_world.workload.isEnough && _posted.TryDequeue(out var item); left--)
                guard(item.callback, item.state);
            if (!waitForWork || Volatile.Read(ref _pending) == 0)
                return;
            lock (_news)
                if (_posted.IsEmpty)
                    Monitor.Wait(_news, 100);
        }
    }

    /// <summary>
    /// Runs what is posted as it comes, for so many seconds: answers that wait for each other then don't take a frame each.
    /// </summary>
    internal void runPostedFor(double seconds)
    {
        var start = Stopwatch.GetTimestamp();
        while (!_world.workload.isEnough)
        {
            _world.workload.begin();
            runPosted(waitForWork: false);
            _world.workload.pause();
            var left = (int)((seconds - Stopwatch.GetElapsedTime(start).TotalSeconds) * 1000);
            if (left <= 0)
                return;
            lock (_news)
                if (_posted.IsEmpty)
                    Monitor.Wait(_news, left);
        }
    }

    internal void resume(FramePhase phase)
    {
        var list = _waiting[(int)phase];
        if (list.Count == 0)
            return;
        // Each is taken out before its code goes on, since that code may wait again.
        var count = list.Count;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var waiting = list[i];
            if (waiting.token.IsCancellationRequested)
                waiting.source.TrySetCanceled(waiting.token);
            else if (holds(waiting))
                waiting.source.TrySetResult();
            else if (!waiting.source.Task.IsCompleted)
                list[kept++] = waiting;
        }
        list.RemoveRange(kept, count - kept);
    }

    private static bool holds(Waiting waiting)
    {
        try
        {
            return waiting.condition();
        }
        catch (Exception e)
        {
            waiting.source.TrySetException(e);
            return false;
        }
    }

    private static void guard(SendOrPostCallback callback, object? state)
    {
        try
        {
            callback(state);
        }
        catch (Exception e)
        {
            Log.exception(e, "posted call");
        }
    }

    private sealed class Hold(MainLoop loop) : IDisposable
    {
        private int _isOver;

        public void Dispose()
        {
            if (Interlocked.Exchange(ref _isOver, 1) == 0)
                Interlocked.Decrement(ref loop._pending);
        }
    }
}
