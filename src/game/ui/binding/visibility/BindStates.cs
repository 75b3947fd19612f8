namespace Velmora.Game.Ui.Binding.Visibility;

/// <summary>Shows the one of several objects that belongs to a state.</summary>
public sealed class BindStates : BindValue<int>
{
    [Field] private List<StateView> _states = [];

    /// <inheritdoc/>
    protected override void show(int value)
    {
        if (_states.Count == 0)
        {
            Log.error("[BindStates] binding error. No states available");
            return;
        }
        foreach (var state in _states)
            state.view?.setActive(false);
        if (_states.Find(x => x.state == value) is not { } shown)
            Log.error($"[BindStates] binding error. Unable to find state {value}");
        else if (!exists(shown.view))
            Log.error($"[BindStates] binding error. Unable to find view for state {value}");
        else
            shown.view.setActive(true);
    }
}
