using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Pieces;

/// <summary>
/// Keeps what a piece is told while its animator can't listen, and passes it on as soon as it can: the last trigger, then the
/// last one that was taken back.
/// </summary>
public sealed class EntityAnimationComponent : Component
{
    private EntityView _view = null!;
    private EntityAnimationTypes? _stateToTrigger;
    private EntityAnimationTypes? _stateToReset;

    public void changeAnimatorState(EntityView entView, EntityAnimationTypes state)
    {
        _stateToTrigger = state;
        atOnEnable(entView);
    }

    public void resetAnimatorState(EntityView entView, EntityAnimationTypes state)
    {
        _stateToReset = state;
        atOnEnable(entView);
    }

    /// <summary>Sees to it that an animator which begins anew leaves its unseen first state, also when nothing is waiting for it.</summary>
    public void keepSeen(EntityView entView) => changeAnimatorState(entView, _stateToTrigger ?? EntityAnimationTypes.RESET);

    /// <summary>Passes on what is waiting, if the animator is ready for it.</summary>
    public void atOnEnable(EntityView entView)
    {
        _view = entView;
        if (!entView.isAnimatorActiveAndEnabled())
            return;
        var (trigger, reset) = (_stateToTrigger, _stateToReset);
        resetAllAnimationStates();
        if (trigger != null)
            entView.changeAnimatorState(trigger.Value);
        if (reset != null)
            entView.resetAnimationState(reset.Value);
    }

    /// <summary>Forgets what is waiting.</summary>
    public void resetAllAnimationStates() => _stateToTrigger = _stateToReset = null;

    protected override void onFrame()
    {
        if (_stateToTrigger != null || _stateToReset != null)
            atOnEnable(_view);
    }
}
