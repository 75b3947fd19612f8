namespace Velmora.Game.Ui.Binding.Animators;

/// <summary>Sets a trigger of the animator when an event is raised.</summary>
public sealed class BindActionToAnimator : BindView
{
    [Field] private string _action = "";
    [Field, NoKey] private string _triggerToCall = "";

    private bool _isPending;

    /// <inheritdoc/>
    public override void init()
    {
        letGo();
        answer(_action, () => _isPending = true);
    }

    /// <inheritdoc/>
    protected override void onFrame()
    {
        if (!_isPending || get<Animator>() is not { } animator)
            return;
        _isPending = false;
        animator.resetTrigger(_triggerToCall);
        animator.setTrigger(_triggerToCall);
    }
}
