using System.Numerics;

namespace Velmora.Game.Core.Ui;

/// <summary>Makes an element small enough for another one, once.</summary>
public sealed class UIFitter : Component
{
    [Field] private Transform? _parentTransform;

    /// <summary>More width to count on both sides.</summary>
    [Field] private float _gap;

    private bool _calculated;

    protected override void onCreated() => transform.localScale = Vector3.One;

    protected override void onAfterFrame()
    {
        if (_calculated || _parentTransform == null)
            return;
        _calculated = true;
        var (own, room) = (transform.rect.size + new Vector2(2 * _gap, 0), _parentTransform.rect.size);
        var scale = own.X > room.X ? room.X / own.X : own.Y > room.Y ? room.Y / own.Y : 1;
        transform.localScale = new Vector3(scale);
    }
}
