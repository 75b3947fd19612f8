using System.Numerics;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Layers;

namespace Velmora.Game.Match3.View.Statues;

/// <summary>
/// A toy under the floor. It lies to the right of and below its cell; for a size that was not drawn the nearest shape is fitted in.
/// </summary>
public sealed class HiddenStatueComponent : ModifierView
{
    [Field] private SpriteRenderer _renderer = null!;
    [Field] private List<Sprite> _pictures = [];

    protected override void setUp(Modifier modifier)
    {
        var room = Vector2.Max(new Vector2(modifier.size.x, modifier.size.y), Vector2.One) * Cell.SIZE;
        var picture = _pictures.MinBy(sprite => MathF.Abs(MathF.Log(sprite.size.X / sprite.size.Y * room.Y / room.X)))!;
        var scale = Math.Min(room.X / picture.size.X, room.Y / picture.size.Y);
        var middle = new Vector2(room.X - Cell.SIZE, Cell.SIZE - room.Y) / 2;
        _renderer.sprite = picture;
        _renderer.transform.localScale = new Vector3(scale, scale, 1);
        _renderer.transform.localPosition = new Vector3(middle - _renderer.localBounds.center * scale, 0);
    }
}
