namespace Velmora.Game.Ui.Binding.Scrolling;

/// <summary>A long list from top to bottom.</summary>
public sealed class DynamicScrollViewVertical : DynamicScrollView
{
    /// <inheritdoc/>
    public override Direction direction => Direction.Vertical;
}
