namespace Velmora.Game.Ui.Binding.Animators;

/// <summary>Takes back the trigger of the animator that a value names.</summary>
public sealed class BindAnimatorResetTrigger : BindValue<string>
{
    private string _last = "";

    /// <inheritdoc/>
    protected override void show(string value)
    {
        _last = value;
        if (value.Length > 0)
            get<Animator>()?.resetTrigger(value);
    }

    /// <inheritdoc/>
    protected override void onFirstFrame() => show(_last);
}
