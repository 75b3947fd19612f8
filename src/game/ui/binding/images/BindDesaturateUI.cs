using Velmora.Game.Core.Ui;

namespace Velmora.Game.Ui.Binding.Images;

/// <summary>Takes the colours out of all pictures of an element.</summary>
public sealed class BindDesaturateUI : BindValue<float>
{
    /// <inheritdoc/>
    protected override void show(float value)
    {
        if (get<UIDesaturator>() is not { } desaturator)
            return;
        if (value == 1)
            desaturator.saturate();
        else
            desaturator.desaturate(value);
    }
}
