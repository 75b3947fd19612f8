using System.Numerics;

namespace Velmora.Engine;

/// <summary>A picture that can be drawn. To game code each sprite is its own texture, wherever its pixels really lie.</summary>
public sealed class Sprite
{
    /// <summary>Makes a sprite of a built picture.</summary>
    internal Sprite(PictureInfo picture, PixelSource? pixels = null)
    {
        info = picture;
        source = pixels ?? new PixelSource(picture);
        name = picture.name;
        width = picture.width;
        height = picture.height;
        pixelsPerUnit = picture.pixelsPerUnit;
        pivot = picture.pivot;
        slice = picture.slice;
        part = new Rect(0, 0, 1, 1);
    }

    /// <summary>Makes a sprite of a texture or of a rectangle of it, in pixels from the lower left corner.</summary>
    public Sprite(Texture texture, Rect? rectangle = null, Vector2? pivot = null, float pixelsPerUnit = PictureInfo.usualPixelsPerUnit, Insets slice = default)
    {
        var full = new Vector2(texture.width, texture.height);
        var rect = rectangle ?? new Rect(0, 0, full.X, full.Y);
        this.texture = texture;
        source = texture.source;
        name = texture.name;
        width = (int)rect.width;
        height = (int)rect.height;
        this.pixelsPerUnit = pixelsPerUnit;
        this.pivot = pivot ?? new Vector2(0.5f, 0.5f);
        this.slice = slice;
        part = new Rect(rect.x / full.X, rect.y / full.Y, rect.width / full.X, rect.height / full.Y);
    }

    /// <summary>The last part of its path, by which code knows it.</summary>
    public string name { get; set; }

    /// <summary>What is known of a built picture; null for sprites made while the game runs.</summary>
    public PictureInfo? info { get; }

    /// <summary>The texture of a sprite made while the game runs.</summary>
    public Texture? texture { get; }

    /// <summary>Width in pixels at scale 1.</summary>
    public int width { get; }

    /// <summary>Height in pixels at scale 1.</summary>
    public int height { get; }

    /// <summary>How many pixels are one world unit.</summary>
    public float pixelsPerUnit { get; }

    /// <summary>Width and height in world units.</summary>
    public Vector2 size => new Vector2(width, height) / pixelsPerUnit;

    /// <summary>The point that lies on the object's position: 0 to 1 from the lower left corner.</summary>
    public Vector2 pivot { get; }

    /// <summary>Where it may be stretched, in its pixels from the four edges.</summary>
    public Insets slice { get; }

    /// <summary>Where it lies around the object's position, in world units.</summary>
    public Rect bounds => new(-pivot.X * size.X, -pivot.Y * size.Y, size.X, size.Y);

    /// <summary>Whether something is drawn at a point: 0 to 1 from the lower left corner.</summary>
    public bool isSolidAt(Vector2 point)
    {
        if (point.X < 0 || point.Y < 0 || point.X > 1 || point.Y > 1)
            return false;
        if (info != null)
            return info.hitMask?.contains(point.X, point.Y) ?? true;
        if (texture is not { isDestroyed: false })
            return false;
        var at = part.min + point * part.size;
        var x = Math.Min((int)(at.X * texture.width), texture.width - 1);
        var y = Math.Min((int)((1 - at.Y) * texture.height), texture.height - 1);
        return texture.pixels.GetPixel(x, y).Alpha > 25;
    }

    /// <summary>The part of the texture that it shows, 0 to 1 from the lower left corner.</summary>
    internal Rect part { get; }

    /// <summary>Where its pixels come from.</summary>
    internal PixelSource source { get; }

    /// <inheritdoc/>
    public override string ToString() => info?.path ?? name;
}
