namespace Velmora.Engine;

/// <summary>
/// Plays the states of a controller on this object and those below. Switching the object off
/// takes everything back to the start; triggers set meanwhile are dropped.
/// </summary>
public sealed class Animator : Component
{
    [Field] private AnimatorController? _controller;
    private readonly Dictionary<(object, AnimatedProperty), AnimatedSlot> _slots = [];
    private LayerPlayer[] _layers = [];
    private float[] _values = [];
    private AnimatorController? _valuesOf;
    private long _startFrame;
    private bool _isPlaying;

    /// <summary>The states to play; another one starts at once.</summary>
    public AnimatorController? controller
    {
        get => _controller;
        set
        {
            if (_controller == value)
                return;
            forgetAll();
            _controller = value;
            if (isActiveAndEnabled && _isCreated)
                start();
        }
    }

    /// <summary>How fast it plays; 0 stands still.</summary>
    [Field] public float speed { get; set; } = 1;

    /// <summary>Whether it plays on when game time is slowed or stopped.</summary>
    [Field] public bool inRealTime { get; set; }

    /// <summary>Whether it plays: it has a controller, and was switched on.</summary>
    public bool isInitialized => _isPlaying;

    /// <summary>What the controller can be told.</summary>
    public IReadOnlyList<AnimatorParameter> parameters => _controller?.parameters ?? [];

    /// <summary>The number of layers.</summary>
    public int layerCount => _controller?.layers.Length ?? 0;

    /// <summary>Whether the controller knows a trigger, flag or number of that name.</summary>
    public bool hasParameter(string name) => _controller != null && _controller.indexOf(name) >= 0;

    /// <summary>Sets a trigger, which stays until a transition uses it. Dropped while the object is off.</summary>
    public void setTrigger(string name)
    {
        if (sceneObject.isActive)
            set(name, 1);
    }

    /// <summary>Takes a trigger back that no transition has used.</summary>
    public void resetTrigger(string name) => set(name, 0);

    /// <summary>Whether a trigger waits for its transition.</summary>
    public bool isTriggerSet(string name) => get(name) != 0;

    /// <summary>Sets a flag.</summary>
    public void setFlag(string name, bool value) => set(name, value ? 1 : 0);

    /// <summary>Reads a flag.</summary>
    public bool getFlag(string name) => get(name) != 0;

    /// <summary>Sets a number.</summary>
    public void setNumber(string name, float value) => set(name, value);

    /// <summary>Reads a number.</summary>
    public float getNumber(string name) => get(name);

    /// <summary>The name of the current state, or "" while it doesn't play.</summary>
    public string stateName(int layer = 0) => layer < _layers.Length ? _layers[layer].state?.name ?? "" : "";

    /// <summary>The name of the current state of a layer, or "".</summary>
    public string stateName(string layer) => stateName(layerIndex(layer));

    /// <summary>The names of the clips that play on a layer: one, or none.</summary>
    public IReadOnlyList<string> clipNames(int layer = 0) => layer < _layers.Length ? _layers[layer].state?.clipNames ?? [] : [];

    /// <summary>Whether any clip of the controller calls a method of that name.</summary>
    public bool everCalls(string method) =>
        _controller != null && _controller.layers.Any(layer => layer.states.Any(state => state.calls(method)));

    /// <summary>Whether a clip that plays now calls a method of that name.</summary>
    public bool nowCalls(string method)
    {
        foreach (var layer in _layers)
            if (_isPlaying && layer.state?.calls(method) == true)
                return true;
        return false;
    }

    /// <summary>Seconds since the current state began, of a looping clip since its last start.</summary>
    public float stateTime(int layer = 0) => layer < _layers.Length ? _layers[layer].time : 0;

    /// <summary>Whether the clip of the current state has come to its end.</summary>
    public bool isStateOver(int layer = 0) => layer < _layers.Length && _layers[layer].isOver;

    /// <summary>The number of a layer by its name; one too high when there is none.</summary>
    public int layerIndex(string name)
    {
        var at = 0;
        while (at < layerCount && _controller!.layers[at].name != name)
            at++;
        return at;
    }

    /// <summary>Goes to a state at once, without a transition. False when the layer has none of that name.</summary>
    public bool play(string state, int layer = 0) => _isPlaying && layer < _layers.Length && _layers[layer].play(state);

    /// <summary>
    /// Begins anew: everything goes back to its place, parameters to their first values, and objects are looked up again.
    /// </summary>
    public void rebind()
    {
        forgetAll();
        if (isActiveAndEnabled && _isCreated)
            start();
    }

    /// <inheritdoc/>
    protected internal override void onEnabled()
    {
        if (!_isPlaying)
            start();
        Animators.shared.value.add(this);
    }

    /// <inheritdoc/>
    protected internal override void onDisabled()
    {
        Animators.shared.value.remove(this);
        if (!sceneObject.isActive)
            stop();
    }

    internal void advance(Clock clock)
    {
        var seconds = _startFrame == clock.frame ? 0 : (inRealTime ? clock.realDeltaTime : clock.deltaTime) * speed;
        var layers = _layers;
        for (var i = 0; i < layers.Length && layers == _layers && _isPlaying; i++)
            layers[i].advance(seconds);
    }

    internal bool holds(AnimatorTransition transition)
    {
        foreach (var condition in transition.conditions)
            if (!condition.holds(_values))
                return false;
        return true;
    }

    internal void consume(AnimatorTransition transition)
    {
        foreach (var condition in transition.conditions)
            if (condition.kind == ParameterKind.Trigger)
                _values[condition.parameter] = 0;
    }

    /// <summary>The property that a track moves; null, with a line in the log, when it isn't there.</summary>
    internal AnimatedSlot? slotOf(ClipTrack track)
    {
        try
        {
            var at = track.target.Length == 0
                ? sceneObject
                : sceneObject.child(track.target) ?? new References([]).findBelow(track.target, sceneObject);
            var (target, property) = AnimatedProperty.find(at, track.property);
            track.readFor(property);
            if (!_slots.TryGetValue((target, property), out var slot))
                _slots[(target, property)] = slot = new AnimatedSlot(target, property);
            return slot;
        }
        catch (FormatException e)
        {
            Log.error($"{track.node.file}:{track.node.line}: {e.Message}");
            return null;
        }
    }

    private void start()
    {
        if (_controller == null)
            return;
        takeParameters();
        _isPlaying = true;
        _startFrame = World.current.clock.frame;
        // What the clips move was looked up once; where it stands now is what they will put back.
        foreach (var slot in _slots.Values)
            slot.remember();
        if (_layers.Length == 0)
            _layers = Array.ConvertAll(_controller.layers, layer => new LayerPlayer(this, layer));
        foreach (var layer in _layers)
            layer.start();
    }

    private void stop()
    {
        for (var i = _layers.Length - 1; i >= 0; i--)
            _layers[i].stop();
        _isPlaying = false;
        _valuesOf = null;
    }

    private void forgetAll()
    {
        stop();
        _layers = [];
        _slots.Clear();
    }

    private void takeParameters()
    {
        if (_valuesOf == _controller || _controller == null)
            return;
        _valuesOf = _controller;
        if (_values.Length != _controller.parameters.Count)
            _values = new float[_controller.parameters.Count];
        for (var i = 0; i < _values.Length; i++)
            _values[i] = _controller.parameters[i].start;
    }

    private void set(string name, float value)
    {
        takeParameters();
        if (_controller == null)
            return;
        var at = _controller.indexOf(name);
        if (at >= 0)
            _values[at] = value;
        else
            Log.warning($"The animator {_controller.name} of {sceneObject.path} has no {name}");
    }

    private float get(string name)
    {
        takeParameters();
        var at = _controller?.indexOf(name) ?? -1;
        return at < 0 ? 0 : _values[at];
    }
}
