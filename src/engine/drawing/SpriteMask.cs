namespace Velmora.Engine;

/// <summary>A shape inside or outside of which other drawables show, as their mask interaction says. It isn't seen itself.</summary>
public sealed class SpriteMask : Drawable
{
    /// <summary>The shape.</summary>
    [Field] public Sprite? sprite { get; set; }

    /// <summary>Whether it works only on drawables between back and front.</summary>
    [Field] public bool isCustomRangeActive { get; set; }

    /// <summary>The highest layer on which it works.</summary>
    [Field] public SortingLayer frontSortingLayer { get; set; }

    /// <summary>The highest order on which it works.</summary>
    [Field] public int frontSortingOrder { get; set; }

    /// <summary>The lowest layer on which it works.</summary>
    [Field] public SortingLayer backSortingLayer { get; set; }

    /// <summary>The lowest order on which it works.</summary>
    [Field] public int backSortingOrder { get; set; }

    internal override IEnumerable<Sprite?> pictures => [sprite];

    /// <inheritdoc/>
    public override Rect localBounds => sprite?.bounds ?? default;

    /// <inheritdoc/>
    public override bool isPointInside(System.Numerics.Vector2 worldPoint) => SpriteHit.test(this, sprite, localBounds, worldPoint);

    /// <inheritdoc/>
    protected internal override void draw(Painter painter)
    {
        if (sprite != null)
            painter.draw(sprite, sprite.bounds, color);
    }

    internal bool covers(SortingLayer layer, int order) =>
        !isCustomRangeActive || ((backSortingLayer, backSortingOrder).CompareTo((layer, order)) <= 0
            && (layer, order).CompareTo((frontSortingLayer, frontSortingOrder)) <= 0);
}
