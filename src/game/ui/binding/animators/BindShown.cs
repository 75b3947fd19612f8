namespace Velmora.Game.Ui.Binding.Animators;

/// <summary>Gives a flag of the animator what the last of two events asked for: to be shown or to be hidden.</summary>
public sealed class BindShown : BindView
{
    [Field] private string _show = "show";
    [Field] private string _hide = "hide";
    [Field] private string _flag = "isShown";

    private bool? _wish;
    private bool _isPending;

    /// <inheritdoc/>
    public override void init()
    {
        letGo();
        answer(_show, () => ask(true));
        answer(_hide, () => ask(false));
    }

    /// <inheritdoc/>
    protected override void onEnabled() => _isPending = _wish != null;

    /// <inheritdoc/>
    protected override void onFrame()
    {
        if (!_isPending || get<Animator>() is not { isInitialized: true } animator)
            return;
        _isPending = false;
        animator.setFlag(_flag, _wish!.Value);
    }

    private void ask(bool isShown)
    {
        _wish = isShown;
        _isPending = true;
    }
}
