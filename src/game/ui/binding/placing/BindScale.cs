/*
 * Writes the bound vector to the target's local scale, or to its own without a target.
 */
using System.Numerics;

namespace Velmora.Game.Ui.Binding.Placing;

/// <summary>Scales an element.</summary>
public sealed class BindScale : BindValue<Vector3>
{
    [Field] private Transform? target;

    /// <inheritdoc/>
    protected override void show(Vector3 value) => (target ?? transform).localScale = value;
}
