using System.Numerics;

namespace Velmora.Game.Ui.Binding.Placing;

/// <summary>Gives an element a size, beyond what its anchors span.</summary>
public sealed class BindRectSizeDelta : BindValue<Vector2>
{
    [Field] private Transform? target;

    /// <inheritdoc/>
    protected override void show(Vector2 value) => (target ?? transform).sizeDelta = value;
}
