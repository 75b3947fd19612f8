using System.Numerics;

namespace Velmora.Game.Ui.Binding.Placing;

/// <summary>Gives an element the point about which it turns and grows.</summary>
public sealed class BindPivot : BindValue<Vector2>
{
    [Field] private Transform? target;

    /// <inheritdoc/>
    protected override void show(Vector2 value) => (target ?? transform).pivot = value;
}
