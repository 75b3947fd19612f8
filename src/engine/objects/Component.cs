namespace Velmora.Engine;

/// <summary>A behaviour of a scene object. Override the callbacks that are needed; only those cost anything.</summary>
public abstract class Component : IPerishable
{
    internal readonly int[] _callbackSlots = [-1, -1, -1];
    internal bool _isCreated;
    internal bool _isRunning;
    internal bool _hadFirstFrame;
    private bool _enabled = true;
    private CancellationTokenSource? _lifetime;
    private List<Routine>? _routines;

    /// <summary>The object that this component belongs to.</summary>
    public SceneObject sceneObject { get; internal set; } = null!;

    /// <summary>The place of the object.</summary>
    public Transform transform => sceneObject.transform;

    /// <summary>The name of the object.</summary>
    public string name => sceneObject.name;

    /// <inheritdoc/>
    public bool isDestroyed { get; internal set; }

    /// <summary>Whether the component is switched on by itself.</summary>
    public bool enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value || isDestroyed)
                return;
            _enabled = value;
            if (sceneObject != null! && sceneObject.isActive && _isCreated)
                Lifecycle.setRunning(this, value);
        }
    }

    /// <summary>Whether the component is switched on and its object is active.</summary>
    public bool isActiveAndEnabled => _enabled && !isDestroyed && sceneObject.isActive;

    /// <summary>Ends when the component is destroyed.</summary>
    public CancellationToken lifetimeToken
    {
        get
        {
            if (isDestroyed)
                return new CancellationToken(true);
            return (_lifetime ??= new CancellationTokenSource()).Token;
        }
    }

    /// <summary>The component of the given type on the same object, or null.</summary>
    public T? get<T>() where T : class => sceneObject.get<T>();

    /// <summary>
    /// Runs a routine at once up to its first wait; it ends when this object goes inactive or the component is destroyed.
    /// </summary>
    public Routine run(IEnumerator<Wait> steps)
    {
        var routine = new Routine(steps, this);
        if (isDestroyed || !sceneObject.isActive)
        {
            routine.stop();
            return routine;
        }
        _routines ??= [];
        _routines.RemoveAll(static r => !r.isRunning);
        _routines.Add(routine);
        World.current.routines.start(routine);
        return routine;
    }

    /// <summary>Stops all routines that this component runs.</summary>
    public void stopAllRoutines()
    {
        if (_routines == null)
            return;
        foreach (var routine in _routines.ToArray())
            routine.stop();
        _routines.Clear();
    }

    /// <summary>Takes the component off its object.</summary>
    public void destroy() => sceneObject.remove(this);

    /// <summary>Called once, at the object's first activation or when the component is added to an active object.</summary>
    protected internal virtual void onCreated() { }

    /// <summary>Called each time the component starts to be active and enabled.</summary>
    protected internal virtual void onEnabled() { }

    /// <summary>Called once, before the first frame in which the component is active.</summary>
    protected internal virtual void onFirstFrame() { }

    /// <summary>Called 60 times in each second of game time, however many frames it has.</summary>
    protected internal virtual void onFixedStep() { }

    /// <summary>Called in each frame.</summary>
    protected internal virtual void onFrame() { }

    /// <summary>Called in each frame after all frame callbacks, tweens, routines and animators.</summary>
    protected internal virtual void onAfterFrame() { }

    /// <summary>Called when the player leaves the game for a while.</summary>
    protected internal virtual void onPaused() { }

    /// <summary>Called when the player comes back.</summary>
    protected internal virtual void onResumed() { }

    /// <summary>Called when the game ends.</summary>
    protected internal virtual void onQuitting() { }

    /// <summary>Called each time the component stops being active and enabled.</summary>
    protected internal virtual void onDisabled() { }

    /// <summary>Called once, when a component that was created is destroyed.</summary>
    protected internal virtual void onDestroyed() { }

    internal void endLifetime()
    {
        isDestroyed = true;
        stopAllRoutines();
        _lifetime?.Cancel();
    }
}
