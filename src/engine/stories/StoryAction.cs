namespace Velmora.Engine;

/// <summary>One step of a story. It begins when those before it in its state have finished, and says itself when it has.</summary>
public abstract class StoryAction
{
    /// <summary>The next action begins at once and runs beside this one.</summary>
    [Field] public bool alongside;

    private Action? _cleanUp;
    private int _entries;

    /// <summary>Whether it has begun and is neither finished nor left.</summary>
    public bool isRunning { get; private set; }

    /// <summary>The events that it may send, so that a story can be checked.</summary>
    public virtual IEnumerable<string> sentEvents => [];

    /// <summary>What it will show, so that it is there when its turn comes.</summary>
    public virtual IEnumerable<Sprite?> pictures => [];

    /// <summary>The machine that it belongs to.</summary>
    protected StoryMachine machine { get; private set; } = null!;

    /// <summary>Tells the state that it is done; a second time does nothing.</summary>
    public void finish()
    {
        if (!isRunning)
            return;
        stop();
        machine.advance();
    }

    /// <summary>Called once, when the machine starts.</summary>
    protected virtual void onInit() { }

    /// <summary>Called when its turn has come.</summary>
    protected abstract void onEnter();

    /// <summary>Called each frame while it runs.</summary>
    protected internal virtual void onFrame() { }

    /// <summary>Sends an event to its own machine.</summary>
    protected void send(string name) => machine.sendFromAction(name);

    /// <summary>Undoes something, such as a listener, when the action finishes or its state is left.</summary>
    protected void afterwards(Action cleanUp) => _cleanUp += cleanUp;

    /// <summary>Listens to an event while the action runs.</summary>
    protected void listen(SceneEvent source, Action listener)
    {
        source.add(listener);
        afterwards(() => source.remove(listener));
    }

    /// <summary>Finishes when the task has ended, also by an error, unless the story has gone on meanwhile.</summary>
    protected void finishAfter(Task task) => awaitTask(task, _entries).forget();

    internal void init(StoryMachine owner)
    {
        machine = owner;
        onInit();
    }

    internal void enter()
    {
        _entries++;
        isRunning = true;
        try
        {
            onEnter();
        }
        catch (Exception error)
        {
            // A story that stood still would hold the player in its dialogue for ever.
            Log.error($"{machine.sceneObject.path}: {GetType().Name} in the state {machine.activeState?.name}: {error}");
            finish();
        }
    }

    internal void stop()
    {
        isRunning = false;
        var cleanUp = _cleanUp;
        _cleanUp = null;
        cleanUp?.Invoke();
    }

    private async Task awaitTask(Task task, int entry)
    {
        try
        {
            await task;
        }
        finally
        {
            if (entry == _entries)
                finish();
        }
    }
}
