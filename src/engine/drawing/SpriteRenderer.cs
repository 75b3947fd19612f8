using System.Numerics;

namespace Velmora.Engine;

/// <summary>Shows a sprite in the world.</summary>
public sealed class SpriteRenderer : Drawable
{
    private Vector2? _size;

    /// <summary>What it shows.</summary>
    [Field] public Sprite? sprite { get; set; }

    /// <summary>Mirrors it left to right.</summary>
    [Field] public bool flipX { get; set; }

    /// <summary>Mirrors it top to bottom.</summary>
    [Field] public bool flipY { get; set; }

    /// <summary>What it does with <see cref="size"/>.</summary>
    [Field] public SpriteDrawMode drawMode { get; set; }

    /// <summary>The size in own units when it is sliced or tiled; without one, the sprite's.</summary>
    [Field]
    public Vector2 size
    {
        get => _size ?? sprite?.size ?? Vector2.Zero;
        set => _size = value;
    }

    /// <summary>The share of the height, from the top, that is cut away; a material's "_CutoffHeight" does the same.</summary>
    [Field] public float cutoffHeight { get; set; }

    internal override IEnumerable<Sprite?> pictures => [sprite];

    /// <inheritdoc/>
    public override Rect localBounds
    {
        get
        {
            if (sprite == null)
                return default;
            var own = drawMode == SpriteDrawMode.Simple ? sprite.size : size;
            var pivot = sprite.pivot;
            if (flipX)
                pivot.X = 1 - pivot.X;
            if (flipY)
                pivot.Y = 1 - pivot.Y;
            return new Rect(-pivot.X * own.X, -pivot.Y * own.Y, own.X, own.Y);
        }
    }

    /// <inheritdoc/>
    public override bool isPointInside(Vector2 worldPoint) => SpriteHit.test(this, sprite, localBounds, worldPoint, flipX, flipY);

    /// <inheritdoc/>
    protected internal override void draw(Painter painter)
    {
        if (sprite == null)
            return;
        if (flipX || flipY)
            painter.matrix = Matrix3x2.CreateScale(flipX ? -1 : 1, flipY ? -1 : 1) * painter.matrix;
        var own = drawMode == SpriteDrawMode.Simple ? sprite.size : size;
        var place = new Rect(-sprite.pivot.X * own.X, -sprite.pivot.Y * own.Y, own.X, own.Y);
        var cutoff = Math.Max(cutoffHeight, material?.getFloat("_CutoffHeight") ?? 0);
        if (cutoff > 0)
            painter.drawFilled(sprite, place, color, new Fill(FillMethod.Vertical, 1 - cutoff));
        else if (drawMode == SpriteDrawMode.Sliced)
            painter.drawSliced(sprite, place, color, 1 / sprite.pixelsPerUnit);
        else if (drawMode == SpriteDrawMode.Tiled)
            painter.drawTiled(sprite, place, color, 1 / sprite.pixelsPerUnit);
        else
            painter.draw(sprite, place, color);
    }
}
