using System.Numerics;

namespace Velmora.Game.Ui.Binding.Getters;

/// <summary>Tells a context where it is in the world.</summary>
public sealed class BindGetPosition : BindGetter
{
    [Field] private Transform? target;

    /// <inheritdoc/>
    protected override Delegate getter() => () => (target ?? transform).position;

    /// <inheritdoc/>
    protected override Delegate getterOfNothing() => static () => Vector3.Zero;

    /// <inheritdoc/>
    protected override void onEnabled() => publish();
}
