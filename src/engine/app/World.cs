namespace Velmora.Engine;

/// <summary>
/// One running game: its objects, its time, its chance and everything shared between
/// them. Several can run side by side, each on its own thread.
/// </summary>
public sealed class World : IDisposable
{
    [ThreadStatic, Memo] private static World? _current;

    private const double longestGapBetweenFrames = 5;
    private const float stepsPerSecond = 60;

    private readonly Thread _thread = Thread.CurrentThread;
    private readonly List<Transform> _roots = [];
    private readonly List<Transform> _templates = [];
    private readonly List<Action>[] _phases;
    private readonly List<Func<bool>> _unfinished = [];
    private ISharedHolder?[] _shared = new ISharedHolder?[64];
    private bool _isPaused;
    private (DateTime utc, double passed)? _lastFrame;
    private float _timeSinceStep;

    internal readonly CallbackList[] callbackLists;
    internal readonly List<Component> firstFrames = [];
    internal readonly ComponentIndex index = new();
    internal readonly Routines routines;
    internal readonly Layout layout = new();
    internal readonly Workload workload;

    internal bool buildsTemplates { get; private set; }

    internal List<Transform> rootList => _roots;

    /// <summary>Starts a game on this thread.</summary>
    public World(WorldOptions? options = null)
    {
        this.options = options ?? new WorldOptions();
        enter(this);
        clock = new Clock(this.options.startUtc) { isWallClock = this.options.isLive };
        rules = new Chance(this.options.seed);
        looks = new Chance(this.options.seed ^ 0x9E3779B97F4A7C15);
        workload = new Workload(this.options.isLive);
        log = new LogHub(this);
        loop = new MainLoop(this);
        routines = new Routines(clock);
        delays = new DelayedCalls(clock);
        callbackLists =
        [
            new CallbackList(Lifecycle.fixedSteps, static c => c.onFixedStep()),
            new CallbackList(Lifecycle.frames, static c => c.onFrame()),
            new CallbackList(Lifecycle.afterFrames, static c => c.onAfterFrame()),
        ];
        _phases = new List<Action>[(int)FramePhase.EndOfFrame + 1];
        for (var i = 0; i < _phases.Length; i++)
            _phases[i] = [];
        settings = new StoredSettings(this.options.dataFolder == null ? null : Path.Combine(this.options.dataFolder, StoredSettings.FILE));
        SynchronizationContext.SetSynchronizationContext(loop);
    }

    /// <summary>The game that runs on this thread.</summary>
    public static World current => _current ?? throw new InvalidOperationException("No game runs on this thread.");

    /// <summary>The game that runs on this thread, or null.</summary>
    public static World? currentOrNull => _current;

    /// <summary>What the game was started with.</summary>
    public WorldOptions options { get; }

    /// <summary>The game's time.</summary>
    public Clock clock { get; }

    /// <summary>Chance that decides what happens.</summary>
    public Chance rules { get; }

    /// <summary>Chance that only decides how things look.</summary>
    public Chance looks { get; }

    /// <summary>Where log lines go.</summary>
    public LogHub log { get; }

    /// <summary>Awaiting code and work on other threads.</summary>
    public MainLoop loop { get; }

    /// <summary>Calls to be made later.</summary>
    public DelayedCalls delays { get; }

    /// <summary>Small values that outlive the game.</summary>
    public StoredSettings settings { get; }

    /// <summary>Whether the caller runs on the game's own thread.</summary>
    public bool isMainThread => Thread.CurrentThread == _thread;

    /// <summary>Whether the player has left for a while.</summary>
    public bool isPaused => _isPaused;

    /// <summary>
    /// Whether the player waits for the game to go on. Then it doesn't rest although nothing moves yet, and scenes that are only to be
    /// ready for later wait until it has.
    /// </summary>
    public bool isAwaited { get; set; }

    /// <summary>Whether somebody asked for the end of the game.</summary>
    public bool isQuitRequested { get; private set; }

    /// <summary>Objects without a parent, in drawing order.</summary>
    public IReadOnlyList<Transform> roots => _roots;

    /// <summary>Raised after the components were told of a pause (true) or of the return (false).</summary>
    public event Action<bool>? onPauseChanged;

    /// <summary>Makes a game the current one of this thread.</summary>
    public static void enter(World? world) => _current = world;

    /// <summary>Calls something in one phase of every frame.</summary>
    public void onPhase(FramePhase phase, Action callback) => _phases[(int)phase].Add(callback);

    /// <summary>The first active object of that name, or null.</summary>
    public SceneObject? find(string name)
    {
        foreach (var root in _roots)
            if (findBelow(root, name) is { } found)
                return found;
        return null;
    }

    /// <summary>The first object with that tag, inactive ones too, or null.</summary>
    public SceneObject? findTagged(string tag)
    {
        foreach (var root in _roots)
            if (findTaggedBelow(root, tag) is { } found)
                return found;
        return null;
    }

    /// <summary>The first component of a type or interface in the scene, or null. Costs next to nothing.</summary>
    public T? find<T>(bool includeInactive = false) where T : class
    {
        foreach (var component in index.of(typeof(T)))
            if (includeInactive || component.sceneObject.isActive)
                return (T)(object)component;
        return null;
    }

    /// <summary>All components of a type or interface in the scene.</summary>
    public List<T> findAll<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        foreach (var component in index.of(typeof(T)))
            if (includeInactive || component.sceneObject.isActive)
                found.Add((T)(object)component);
        return found;
    }

    /// <summary>Runs one whole frame of the game.</summary>
    public void frame()
    {
        workload.begin();
        clock.advance();
        noticeSleep();
        clock.countPassed();
        loop.runPosted(!options.isLive);
        run(FramePhase.Input);
        runFirstFrames();
        runFixedSteps();
        run(FramePhase.FixedStep);
        runFirstFrames();
        callbackLists[Lifecycle.frames].run();
        run(FramePhase.Frame);
        delays.run();
        run(FramePhase.Tweens);
        routines.inFrame();
        run(FramePhase.Waits);
        run(FramePhase.Animators);
        callbackLists[Lifecycle.afterFrames].run();
        run(FramePhase.AfterFrame);
        run(FramePhase.Draw);
        routines.afterFrame();
        run(FramePhase.EndOfFrame);
        workload.endFrame();
    }

    /// <summary>Tells the game that the player leaves (true) or is back (false).</summary>
    public void setPaused(bool paused)
    {
        if (_isPaused == paused)
            return;
        _isPaused = paused;
        _lastFrame = null;
        clock.skipPassed();
        // The computer may have travelled, and .NET asks only once where it is.
        TimeZoneInfo.ClearCachedData();
        foreach (var component in index.of(typeof(Component)).ToArray())
            if (component._isRunning)
                Lifecycle.guard(component, paused ? static c => c.onPaused() : static c => c.onResumed());
        onPauseChanged?.Invoke(paused);
        settings.save();
    }

    /// <summary>Asks for the end of the game; whoever drives the frames then calls <see cref="shutDown"/>.</summary>
    public void quit() => isQuitRequested = true;

    /// <summary>Names work that must end before the game may: asked once a frame while it shuts down.</summary>
    public void finishBeforeQuit(Func<bool> isBusy) => _unfinished.Add(isBusy);

    /// <summary>Ends the game in good order: pause, saving, farewell callbacks, destruction.</summary>
    public void shutDown()
    {
        setPaused(true);
        for (var frames = 0; frames < 300 && _unfinished.Exists(static isBusy => isBusy()); frames++)
        {
            frame();
            if (options.isLive)
                Thread.Sleep(5);
        }
        foreach (var component in index.of(typeof(Component)).ToArray())
            if (component._isRunning)
                Lifecycle.guard(component, static c => c.onQuitting());
        for (var i = _roots.Count - 1; i >= 0; i = Math.Min(i - 1, _roots.Count - 1))
            _roots[i].sceneObject.destroy();
        settings.save();
        Dispose();
    }

    /// <summary>Lets go of everything without asking the game.</summary>
    public void Dispose()
    {
        foreach (var holder in _shared)
            holder?.Dispose();
        settings.close();
        if (_current != this)
            return;
        enter(null);
        if (SynchronizationContext.Current == loop)
            SynchronizationContext.SetSynchronizationContext(null);
    }

    /// <summary>Makes objects that are patterns for copies instead of parts of the scene.</summary>
    internal T buildTemplate<T>(Func<T> build)
    {
        var before = buildsTemplates;
        buildsTemplates = true;
        try
        {
            return build();
        }
        finally
        {
            buildsTemplates = before;
        }
    }

    internal SharedHolder<T> sharedHolder<T>(int slot)
    {
        if (slot >= _shared.Length)
            Array.Resize(ref _shared, Math.Max(slot + 1, _shared.Length * 2));
        return (SharedHolder<T>)(_shared[slot] ??= new SharedHolder<T>());
    }

    /// <summary>For the end of a scene.</summary>
    internal void forgetDestroyed()
    {
        foreach (var holder in _shared)
            holder?.forgetDestroyed();
    }

    internal void addRoot(Transform transform) => rootsOf(transform).Add(transform);

    internal List<Transform> rootsOf(Transform transform) => transform.sceneObject.isTemplate ? _templates : _roots;

    internal void treeChanged(Transform? parent)
    {
        if (parent != null)
            layout.childrenChanged(parent);
    }

    /// <summary>A computer that sleeps says nothing of it: only time has passed.</summary>
    private void noticeSleep()
    {
        var now = (clock.utcNow, clock.passedTime);
        if (!_isPaused && _lastFrame is { } last && now.passedTime - last.passed > longestGapBetweenFrames)
        {
            clock.held = last;
            try
            {
                setPaused(true);
            }
            finally
            {
                clock.held = null;
            }
            setPaused(false);
        }
        _lastFrame = now;
    }

    /// <summary>
    /// Runs those that have become due. However long the game has stood still, it makes up for that by a few frames only, and so by a
    /// few steps.
    /// </summary>
    private void runFixedSteps()
    {
        for (_timeSinceStep += clock.deltaTime; _timeSinceStep >= 1 / stepsPerSecond; _timeSinceStep -= 1 / stepsPerSecond)
        {
            callbackLists[Lifecycle.fixedSteps].run();
            routines.afterFixedStep();
        }
    }

    private void run(FramePhase phase)
    {
        var callbacks = _phases[(int)phase];
        for (var i = 0; i < callbacks.Count; i++)
        {
            try
            {
                callbacks[i]();
            }
            catch (Exception e)
            {
                Log.exception(e, "phase " + phase);
            }
        }
        loop.resume(phase);
    }

    private void runFirstFrames()
    {
        for (var i = 0; i < firstFrames.Count; i++)
            Lifecycle.firstFrame(firstFrames[i]);
        firstFrames.Clear();
    }

    private static SceneObject? findBelow(Transform at, string name)
    {
        if (!at.sceneObject.isActive)
            return null;
        if (at.sceneObject.name == name)
            return at.sceneObject;
        for (var i = 0; i < at.childCount; i++)
            if (findBelow(at.child(i), name) is { } found)
                return found;
        return null;
    }

    private static SceneObject? findTaggedBelow(Transform at, string tag)
    {
        if (at.sceneObject.tag == tag)
            return at.sceneObject;
        for (var i = 0; i < at.childCount; i++)
            if (findTaggedBelow(at.child(i), tag) is { } found)
                return found;
        return null;
    }
}
