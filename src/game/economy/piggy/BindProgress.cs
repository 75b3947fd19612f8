using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Economy.Piggy;

/// <summary>Fills the bar on its object by a share from 0 to 1.</summary>
public sealed class BindProgress : BindValue<float>
{
    protected override void show(float value) => get<Slider>()!.value = value;
}
