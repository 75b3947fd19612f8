using System.Numerics;

namespace Velmora.Game.Ui.Binding.Getters;

/// <summary>Tells a context where its element is in the world.</summary>
public sealed class BindGetRectPosition : BindGetter
{
    [Field] private Transform? target;

    /// <inheritdoc/>
    protected override Delegate getter() => () => place;

    /// <summary>What still flies there ends where it was.</summary>
    protected override Delegate getterOfNothing()
    {
        var last = place;
        return () => last;
    }

    private Vector2 place
    {
        get
        {
            var position = (target ?? transform).position;
            return new Vector2(position.X, position.Y);
        }
    }
}
