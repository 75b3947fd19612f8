namespace Velmora.Server.Store;

/// <summary>Work on the store that shares a write with others, and learns how that went.</summary>
internal abstract class StoredWork
{
    /// <summary>False when it has failed, and nothing of it may remain.</summary>
    public abstract bool tryRun();

    /// <summary>To be called when the write has reached the disk, or with what has kept it from there.</summary>
    public abstract void finish(Exception? failure);
}

/// <inheritdoc/>
internal sealed class StoredWork<T>(Func<T> work) : StoredWork
{
    // Whoever waits for it goes on by themselves, and not on the thread that writes.
    private readonly TaskCompletionSource<T> _done = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private T _result = default!;
    private Exception? _error;

    public Task<T> done => _done.Task;

    public override bool tryRun()
    {
        try
        {
            _result = work();
            return true;
        }
        catch (Exception error)
        {
            _error = error;
            return false;
        }
    }

    public override void finish(Exception? failure)
    {
        if ((_error ?? failure) is { } error)
            _done.SetException(error);
        else
            _done.SetResult(_result);
    }
}
