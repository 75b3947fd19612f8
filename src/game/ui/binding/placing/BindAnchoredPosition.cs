using System.Numerics;

namespace Velmora.Game.Ui.Binding.Placing;

/// <summary>Places an element within its parent by shares from 0 to 1, counted from the lower left.</summary>
public sealed class BindAnchoredPosition : BindValue<Vector2>
{
    [Field] private Vector2 _parentSize;
    [Field] private Transform? target;

    /// <inheritdoc/>
    protected override void show(Vector2 value) => (target ?? transform).anchoredPosition = (value - new Vector2(0.5f)) * _parentSize;
}
