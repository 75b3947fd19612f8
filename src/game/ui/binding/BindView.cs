namespace Velmora.Game.Ui.Binding;

/// <summary>The base of every component that shows or drives a piece of the screen from the model.</summary>
public abstract class BindView : Component
{
    /// <summary>What it holds, each with the path that it listens to, if it does.</summary>
    private readonly List<(IDisposable held, string? path)> _disposables = [];

    private bool _isToldOfItsEnd;

    /// <summary>The context to which keys without a leading dot belong; list views point it at their items.</summary>
    [Field] public string rootContextPath = "";

    /// <summary>Reads the keys and starts to listen; called at creation and whenever the view is pointed at another context.</summary>
    public abstract void init();

    /// <summary>Points the view at another context.</summary>
    public void reInit(string path)
    {
        rootContextPath = path;
        initAhead();
    }

    /// <summary>Starts to listen, perhaps before the view is ever shown.</summary>
    internal void initAhead()
    {
        init();
        if (_isToldOfItsEnd)
            return;
        _isToldOfItsEnd = true;
        // Who is never shown is never told of its end, and would be kept by all that it listens to.
        lifetimeToken.UnsafeRegister(static view => ((BindView)view!).onDestroyed(), this);
    }

    /// <summary>Writes into the log what it follows, for whoever wonders why a screen shows what it shows.</summary>
    public virtual void logValues()
    {
        foreach (var (_, path) in _disposables)
            if (path != null)
                logValue(path);
    }

    /// <summary>The model of the running game.</summary>
    protected IModel getModel() => Model.instance;

    protected void logValue(string path) => Log.info($"key:{path} value:{getModel().getRootContext().getValueByPath(path)}");

    /// <summary>The path from the root that a key means. A leading dot makes the key absolute.</summary>
    protected string getFullPath(string key)
    {
        if (key.StartsWith('.'))
            return key[1..];
        return rootContextPath.Length == 0 ? key : rootContextPath + "." + key;
    }

    /// <summary>Shows the value of a key now and whenever it is stored. Nothing happens while there is none.</summary>
    protected void follow<T>(string key, Action<T> show)
    {
        var path = getFullPath(key);
        take(getModel().getRootContext().getValueByPath(path));
        listen(path, take);

        void take(object? value)
        {
            if (value is T typed)
                show(typed);
            else if (value != null)
                throw Values.mismatch(value, typeof(T), path, this);
        }
    }

    /// <summary>Acts each time the event stored at a key is raised. Anything else that is stored there is left alone.</summary>
    protected void answer(string key, Action act)
    {
        var path = getFullPath(key);
        var subscription = new EventSubscription(act);
        _disposables.Add((subscription, null));
        subscription.take(getModel().getRootContext().getValueByPath(path));
        listen(path, subscription.take);
    }

    /// <summary>Calls the listener at each store to the full path, until the view is pointed elsewhere or destroyed.</summary>
    protected void listen(string path, Action<object?> listener) => _disposables.Add((getModel().registerListener(path, listener), path));

    /// <summary>Stops listening. Whoever starts to listen in <see cref="init"/> does this first.</summary>
    protected void letGo()
    {
        foreach (var (held, _) in _disposables)
            held.Dispose();
        _disposables.Clear();
    }

    /// <summary>Runs the command that a key means, if it means any.</summary>
    protected void runCommand(string key)
    {
        if (key.Length > 0)
            getModel().runCommand(getFullPath(key));
    }

    /// <summary>Runs the command that the player's press means. When no context offers it, an error says so.</summary>
    protected void runButtonCommand(string key)
    {
        if (key.Length > 0 && getModel().getRootContext().getValueByPath(getFullPath(key)) == null)
            Log.error($"The button {sceneObject.path} runs the command \"{getFullPath(key)}\", which no context offers");
        runCommand(key);
    }

    /// <summary>Runs the command that a key means with an argument.</summary>
    protected void runCommand(string key, object? argument)
    {
        if (key.Length > 0)
            getModel().runCommand(getFullPath(key), argument);
    }

    /// <summary>Stores what the player did, if the key names a value in a context that exists.</summary>
    protected void writeBack(string key, object? value)
    {
        var path = getFullPath(key);
        if (key.Length > 0 && getModel().getContext(Utills.getContextPath(path)) is { } context)
            context[Utills.getValueName(path)] = value;
    }

    /// <inheritdoc/>
    protected override void onCreated()
    {
        _isToldOfItsEnd = true;
        init();
    }

    /// <inheritdoc/>
    protected override void onDestroyed() => letGo();
}
