using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// A picture, or plain colour without one, in the rectangle of an interface element.
/// It takes touches even when it is fully transparent.
/// </summary>
public sealed class Image : Graphic
{
    private Sprite? _sprite;
    private ImageType _type;

    /// <summary>Makes an image that takes touches.</summary>
    public Image() => takesTouches = true;

    /// <summary>The picture; null fills the rectangle with the colour.</summary>
    [Field]
    public Sprite? sprite
    {
        get => _sprite;
        set
        {
            if (_sprite == value)
                return;
            _sprite = value;
            sizeChanged();
        }
    }

    /// <summary>The picture that a control shows instead while it is pressed or can't be used.</summary>
    internal Sprite? stateSprite { get; set; }

    /// <summary>How much a control brightens it, 0 to 1.</summary>
    internal float stateLight { get; set; }

    /// <summary>How it fills its rectangle.</summary>
    [Field] public ImageType type { get => _type; set => _type = value; }

    /// <summary>Whether the picture keeps its proportion, centred in the rectangle.</summary>
    [Field] public bool preserveAspect { get; set; }

    /// <summary>Whether the middle of a sliced picture shows.</summary>
    [Field] public bool fillsMiddle { get; set; } = true;

    /// <summary>The size of the edges of a sliced picture, and of the pieces of a tiled one; 1 is as drawn.</summary>
    [Field] public float edgeScale { get; set; } = 1;

    /// <summary>The way in which a filled picture fills up.</summary>
    [Field] public FillMethod fillMethod { get; set; }

    /// <summary>How much of a filled picture shows, 0 to 1.</summary>
    [Field] public float fillAmount { get; set; } = 1;

    /// <summary>Where the filling begins: 0 left or bottom, 1 right or top; radial ones begin at the bottom, right, top, left.</summary>
    [Field] public int fillOrigin { get; set; }

    /// <summary>Which way a radial filling turns.</summary>
    [Field] public bool fillClockwise { get; set; } = true;

    /// <summary>Whether only the solid part of the picture takes touches.</summary>
    [Field] public bool takesTouchesWhereSolid { get; set; }

    internal override IEnumerable<Sprite?> pictures => [sprite];

    /// <inheritdoc/>
    public override Vector2 nativeSize => _sprite == null ? Vector2.Zero : new Vector2(_sprite.width, _sprite.height);

    /// <inheritdoc/>
    public override LayoutSize measure(int axis)
    {
        if (_sprite == null)
            return LayoutSize.none;
        if (_type != ImageType.Sliced || _sprite.slice.isEmpty)
            return base.measure(axis);
        var edges = _sprite.slice;
        return LayoutSize.prefer((axis == 0 ? edges.left + edges.right : edges.top + edges.bottom) * edgeScale);
    }

    /// <inheritdoc/>
    public override bool isPointInside(Vector2 worldPoint)
    {
        if (!base.isPointInside(worldPoint))
            return false;
        if (!takesTouchesWhereSolid || _sprite == null)
            return true;
        var place = picturePlace;
        return _sprite.isSolidAt((transform.toLocal(worldPoint) - place.min) / place.size);
    }

    /// <inheritdoc/>
    protected internal override void draw(Painter painter)
    {
        if (color.a <= 0)
            return;
        draw(painter, color * stateTint);
        if (stateLight <= 0)
            return;
        // Light is what the picture itself adds once more.
        var blendMode = painter.blendMode;
        painter.blendMode = BlendMode.Additive;
        draw(painter, color with { a = color.a * stateLight });
        painter.blendMode = blendMode;
    }

    private void draw(Painter painter, Color tint)
    {
        var (place, shown) = (picturePlace, stateSprite ?? _sprite);
        if (shown == null)
            painter.draw(null, place, tint);
        else if (_type == ImageType.Filled)
            painter.drawFilled(shown, place, tint, new Fill(fillMethod, fillAmount, fillOrigin, fillClockwise));
        else if (_type == ImageType.Tiled)
            painter.drawTiled(shown, place, tint, edgeScale);
        else if (_type == ImageType.Sliced && !shown.slice.isEmpty)
            painter.drawSliced(shown, place, tint, edgeScale, fillsMiddle);
        else
            painter.draw(shown, place, tint);
    }

    private Rect picturePlace => preserveAspect && _sprite != null ? fitInside(transform.rect, nativeSize) : transform.rect;
}
