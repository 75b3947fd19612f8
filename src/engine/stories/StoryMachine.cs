namespace Velmora.Engine;

/// <summary>
/// Runs a story: states of actions, joined by events. It begins in its first state when it is first switched on, and
/// stays where it is while it is off.
/// </summary>
public sealed class StoryMachine : Component
{
    private const int MOST_STEPS_AT_ONCE = 1000;

    private static readonly Shared<StoryVariables> _globals = new(static () => new StoryVariables());

    /// <summary>The states; the first is where it begins.</summary>
    [Field, Content] public List<StoryState> states = [];

    /// <summary>Events that must not get lost: one that the active state has no way for waits for a state that has.</summary>
    [Field] public List<string> keeps = [];

    /// <summary>The machine's own variables, as they are at its start.</summary>
    [Field] private Dictionary<string, string> _variables = [];

    private readonly StoryVariables _locals = new();
    private readonly Queue<(string name, bool isOwn)> _events = [];
    private readonly List<string> _kept = [];
    private bool _isAdvancing;

    /// <summary>The variables that all machines share.</summary>
    public static StoryVariables globals => _globals.value;

    /// <summary>Where the story is; null before its start.</summary>
    public StoryState? activeState { get; private set; }

    /// <summary>Whether an action runs.</summary>
    public bool isBusy => activeState is { isFinished: false };

    /// <summary>Where a variable is kept: with the machine if it has one of that name, else with the global ones.</summary>
    public StoryVariables variablesOf(string variable) => _locals.has(variable) ? _locals : globals;

    /// <summary>Sends an event to every machine that is switched on.</summary>
    public void broadcast(string storyEvent)
    {
        foreach (var machine in World.current.findAll<StoryMachine>())
            machine.send(storyEvent);
    }

    /// <summary>Sends an event to this machine, if it is switched on.</summary>
    public void send(string storyEvent)
    {
        if (isActiveAndEnabled)
            post(storyEvent, isOwn: false);
    }

    /// <summary>Goes to a state, or begins the active one anew.</summary>
    /// <param name="state">Its name.</param>
    /// <param name="firstAction">The action with which it begins, from 0.</param>
    public void setState(string state, int firstAction = 0)
    {
        if (enter(state))
            activeState!.activeActionIndex = firstAction - 1;
        advance();
    }

    /// <summary>Goes back to the action before the one that runs.</summary>
    public void stepBack()
    {
        if (activeState is not { } state)
            return;
        state.leave();
        state.activeActionIndex = Math.Max(-1, state.activeActionIndex - 2);
        advance();
    }

    /// <summary>The state of that name, or null.</summary>
    public StoryState? findState(string state) => states.Find(x => x.name == state);

    /// <inheritdoc/>
    protected internal override void onEnabled()
    {
        if (activeState == null && states.Count > 0)
            start();
        advance();
    }

    /// <inheritdoc/>
    protected internal override void onFrame()
    {
        if (activeState is not { } state)
            return;
        foreach (var action in state.actions)
            if (action.isRunning)
                action.onFrame();
    }

    /// <inheritdoc/>
    protected internal override void onDestroyed() => activeState?.leave();

    /// <summary>An action's own event may also simply name a state.</summary>
    internal void sendFromAction(string storyEvent) => post(storyEvent, isOwn: true);

    /// <summary>Takes all steps that are due. What an action sets off meanwhile waits until that action has returned.</summary>
    internal void advance()
    {
        if (_isAdvancing)
            return;
        _isAdvancing = true;
        try
        {
            for (var steps = 0; isActiveAndEnabled && activeState != null && step(activeState); steps++)
            {
                if (steps < MOST_STEPS_AT_ONCE)
                    continue;
                Log.error($"{sceneObject.path}: the story runs in a circle through the state {activeState.name}");
                break;
            }
        }
        finally
        {
            _isAdvancing = false;
        }
    }

    private void start()
    {
        foreach (var (variable, value) in _variables)
            _locals.set(variable, value);
        foreach (var action in states.SelectMany(static state => state.actions))
            action.init(this);
        enter(states[0].name);
    }

    private void post(string storyEvent, bool isOwn)
    {
        if (activeState == null)
            return;
        _events.Enqueue((storyEvent, isOwn));
        advance();
    }

    private bool step(StoryState state)
    {
        if (_events.TryDequeue(out var arrived))
            take(state, arrived.name, arrived.isOwn);
        else if (state.isNextActionDue)
            state.actions[++state.activeActionIndex].enter();
        else if (_kept.Find(kept => state.targetOf(kept) != null) is { } waiting && _kept.Remove(waiting))
            take(state, waiting, isOwn: false);
        else
            return state.isFinished && state.then.Length > 0 && enter(state.then);
        return true;
    }

    private void take(StoryState state, string storyEvent, bool isOwn)
    {
        if ((state.targetOf(storyEvent) ?? (isOwn ? findState(storyEvent)?.name : null)) is { } target)
            enter(target);
        else if (keeps.Contains(storyEvent) && !_kept.Contains(storyEvent))
            _kept.Add(storyEvent);
    }

    private bool enter(string state)
    {
        if (findState(state) is not { } next)
        {
            Log.error($"{sceneObject.path}: the story has no state {state}{Guess.hint(state, states.Select(static x => x.name))}");
            return false;
        }
        activeState?.leave();
        activeState = next;
        next.activeActionIndex = -1;
        Sprites.prepare(next.actions.SelectMany(static action => action.pictures)).forget();
        return true;
    }
}
