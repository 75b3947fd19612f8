namespace Velmora.Game.Match3.Engine;

/// <summary>A command that says what it takes and what it answers: <see cref="Nothing"/> where there is none.</summary>
public abstract class FieldCommand<TData, TResult> : BaseCommand
{
    /// <summary>Takes the result of a run.</summary>
    public new delegate void Success(TResult result);

    /// <summary>How a run ends that nobody waits for. Made once, since every step has such runs.</summary>
    internal Success? plainEnd;

    public void run(TData data, Success success)
    {
        logStart();
        executeExt(data, success);
    }

    /// <summary>The work of the command. It must call <paramref name="success"/> exactly once, now or later.</summary>
    protected abstract void executeExt(TData data, Success success);

    protected sealed override void executeExt(object? data, BaseCommand.Success success) =>
        executeExt(take(data), result => success(result is Nothing ? null : result));

    /// <summary>Makes of data without a type what the command takes; an error that names both when it doesn't fit.</summary>
    protected virtual TData take(object? data) => data switch
    {
        TData fitting => fitting,
        _ when default(TData) is Nothing => default!,
        _ => throw new ArgumentException($"The field command {name} takes {typeof(TData).Name}, not {data?.GetType().Name ?? "nothing"}."),
    };
}
