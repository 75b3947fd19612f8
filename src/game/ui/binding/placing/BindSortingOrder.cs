namespace Velmora.Game.Ui.Binding.Placing;

/// <summary>Gives the canvas its place in the drawing order.</summary>
public sealed class BindSortingOrder : BindValue<int>
{
    /// <inheritdoc/>
    protected override void show(int value)
    {
        if (get<Canvas>() is { } canvas)
            canvas.sortingOrder = value;
    }
}
