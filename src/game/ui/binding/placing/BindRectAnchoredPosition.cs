using System.Numerics;

namespace Velmora.Game.Ui.Binding.Placing;

/// <summary>Places an element relative to its anchors.</summary>
public sealed class BindRectAnchoredPosition : BindValue<Vector2>
{
    [Field] private Transform? target;

    /// <inheritdoc/>
    protected override void show(Vector2 value) => (target ?? transform).anchoredPosition = value;
}
