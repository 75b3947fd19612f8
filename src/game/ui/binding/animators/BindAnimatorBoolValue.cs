namespace Velmora.Game.Ui.Binding.Animators;

/// <summary>Gives a flag of the animator a value.</summary>
public sealed class BindAnimatorBoolValue : BindValue<bool>
{
    [Field, NoKey] private string _valueName = "";

    /// <inheritdoc/>
    protected override void show(bool value) => get<Animator>()?.setFlag(_valueName, value);
}
