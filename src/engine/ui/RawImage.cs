using System.Numerics;

namespace Velmora.Engine;

/// <summary>Pixels made or fetched while the game runs, in the rectangle of an interface element.</summary>
public sealed class RawImage : Graphic
{
    private static readonly Rect _whole = new(0, 0, 1, 1);
    private Texture? _texture;
    private Sprite? _sprite;

    /// <summary>Makes an image that takes touches.</summary>
    public RawImage() => takesTouches = true;

    /// <summary>The pixels; null fills the rectangle with the colour.</summary>
    public Texture? texture
    {
        get => _texture;
        set
        {
            if (_texture == value)
                return;
            _texture = value;
            _sprite = value == null ? null : new Sprite(value);
            sizeChanged();
        }
    }

    /// <summary>The part of the texture that shows, 0 to 1 from the lower left; a moving part makes it run.</summary>
    [Field] public Rect part { get; set; } = _whole;

    /// <inheritdoc/>
    public override Vector2 nativeSize => _texture == null ? Vector2.Zero : new Vector2(_texture.width, _texture.height);

    /// <inheritdoc/>
    protected internal override void draw(Painter painter)
    {
        if (color.a <= 0 || _texture is { isDestroyed: true })
            return;
        painter.draw(_sprite, new Quad(transform.rect, part, color * stateTint));
    }
}
