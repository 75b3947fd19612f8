namespace Velmora.Game.Ui.Binding.Controls;

/// <summary>Sets the slider to a number.</summary>
public sealed class BindSlider2 : BindValue<float>
{
    /// <inheritdoc/>
    protected override void show(float value)
    {
        if (get<Slider>() is { } slider)
            slider.value = value;
    }
}
