using System.Numerics;

namespace Velmora.Game.Ui.Binding.Placing;

/// <summary>Places an element in the world.</summary>
public sealed class BindRectPosition : BindValue<Vector2>
{
    [Field] private Transform? target;

    /// <inheritdoc/>
    protected override void show(Vector2 value) => (target ?? transform).position = new Vector3(value, 0);
}
