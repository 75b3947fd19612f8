namespace Velmora.Game.Events.Conflicts;

/// <summary>The rules by which one kind of sequence gives way to others, and those who wait for its end.</summary>
public abstract class EventFlow
{
    private readonly List<Action?> _listeners = [];

    /// <summary>Calls back as soon as no sequence of a kind is active. Set by the resolver.</summary>
    public Action<EventFlowTypes, Action> ensureEventCompleted { get; set; } = static (_, complete) => complete();

    /// <summary>The kinds that keep this one from becoming active.</summary>
    public virtual IReadOnlyList<EventFlowTypes> waitEnqueueFlowsEnded => [];

    /// <summary>Calls back once the sequence may open.</summary>
    public abstract void enqueueFlow(Action readyToStart);

    public void addListener(Action? listener) => _listeners.Add(listener);

    /// <summary>Tells those who wait that the sequence has ended, each once.</summary>
    public void execute()
    {
        var told = _listeners.ToArray();
        _listeners.Clear();
        foreach (var listener in told)
            listener?.Invoke();
    }

    public bool hasFlowsToWait(IReadOnlySet<EventFlowTypes> activeFlows) => waitEnqueueFlowsEnded.Any(activeFlows.Contains);

    /// <summary>Lets each of these kinds end in turn, then starts.</summary>
    protected void startAfter(Action readyToStart, params EventFlowTypes[] chain)
    {
        if (chain is [var first, .. var rest])
            ensureEventCompleted(first, () => startAfter(readyToStart, rest));
        else
            readyToStart();
    }
}
