namespace Velmora.Game.Ui.Binding.Controls;

/// <summary>Runs a command with each new value of the slider.</summary>
public sealed class BindSliderCallbackAction : BindView
{
    [Field] private string _valueChangedActionKey = "";

    /// <inheritdoc/>
    public override void init()
    {
    }

    /// <inheritdoc/>
    protected override void onFirstFrame() => get<Slider>()?.changed.add(onChanged);

    private void onChanged(float value) => runCommand(_valueChangedActionKey, value);
}
