using Velmora.Game.Ui.Binding.Scrolling;

namespace Velmora.Spare.Ui;

/// <summary>A long list from left to right. No template has one today.</summary>
public sealed class DynamicScrollViewHorizontal : DynamicScrollView
{
    /// <inheritdoc/>
    public override Direction direction => Direction.Horizontal;
}
