namespace Velmora.Game.Ui.Binding.Placing;

/// <summary>Says whether the canvas has a drawing order of its own.</summary>
public sealed class BindOverrideSorting : BindValue<bool>
{
    /// <inheritdoc/>
    protected override void show(bool value)
    {
        if (get<Canvas>() is { } canvas)
            canvas.hasOwnOrder = value;
    }
}
