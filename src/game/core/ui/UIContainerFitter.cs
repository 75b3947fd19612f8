using System.Numerics;

namespace Velmora.Game.Core.Ui;

/// <summary>Makes an element smaller as long as it covers more of the screen than another one. It never grows back by itself.</summary>
public sealed class UIContainerFitter : Component
{
    [Field] private Transform? _transformToFit;
    [Field] private float _horizontalGap;
    [Field] private float _verticalGap;

    protected override void onEnabled() => transform.localScale = Vector3.One;

    protected override void onAfterFrame()
    {
        if (_transformToFit == null)
            return;
        var own = transform.getScreenRect().size;
        var room = _transformToFit.getScreenRect().size - 2 * new Vector2(_horizontalGap, _verticalGap);
        // A scale of 0 or less could never be undone.
        if (room.X <= 0 || room.Y <= 0)
            return;
        if (own.X > room.X)
            transform.localScale *= room.X / own.X;
        else if (own.Y > room.Y)
            transform.localScale *= room.Y / own.Y;
    }
}
