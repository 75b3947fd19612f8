using System.Numerics;

namespace Velmora.Game.Ui.Binding.Getters;

/// <summary>Tells a context where its element is in the world.</summary>
public sealed class BindGetRectPosition : BindGetter
{
    [Field] private Transform? target;

    /// <inheritdoc/>
    protected override Delegate getter() => () =>
    {
        var position = (target ?? transform).position;
        return new Vector2(position.X, position.Y);
    };
}
