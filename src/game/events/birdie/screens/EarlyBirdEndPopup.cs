using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Birdie.Screens;

/// <summary>Says that the birdie bounty is over, and why.</summary>
public sealed class EarlyBirdEndPopup : ClosablePopup
{
    [Field] private List<StateObjectPair> _states = [];

    public enum State
    {
        AllPrizesWon = 1,
        TimeIsUp = 2,
    }

    public EarlyBirdEndPopup setState(State state)
    {
        var shown = _states.Find(pair => pair.state == state) ?? throw new ArgumentException($"Undefined state: {state}");
        foreach (var pair in _states)
            pair.view.setActive(pair == shown);
        return this;
    }

    /// <summary>What is shown for a state.</summary>
    public sealed class StateObjectPair
    {
        [Field] public State state;
        [Field] public SceneObject view = null!;
    }
}
