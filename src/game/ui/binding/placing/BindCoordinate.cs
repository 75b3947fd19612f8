using System.Numerics;

namespace Velmora.Game.Ui.Binding.Placing;

/// <summary>Places an element by shares of its parent's size.</summary>
public sealed class BindCoordinate : BindValue<Vector2>
{
    [Field] private Vector2 _parentSize;
    [Field] private Transform? target;

    /// <inheritdoc/>
    protected override void show(Vector2 value) => (target ?? transform).anchoredPosition = value * _parentSize;
}
