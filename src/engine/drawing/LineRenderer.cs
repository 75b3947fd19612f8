using System.Numerics;
using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>A band through some points, plain or with a picture that repeats along it: beams, ropes, paths.</summary>
public sealed class LineRenderer : Drawable
{
    private readonly List<Ribbon.Point> _band = [];

    /// <summary>The points, in world coordinates unless <see cref="isLocal"/> is set.</summary>
    [Field] public List<Vector2> points { get; set; } = [];

    /// <summary>The picture, which runs from left to right and repeats; none draws plain colour.</summary>
    [Field] public Sprite? sprite { get; set; }

    /// <summary>Width at the first point.</summary>
    [Field] public float startWidth { get; set; } = 1;

    /// <summary>Width at the last point.</summary>
    [Field] public float endWidth { get; set; } = 1;

    /// <summary>Tint at the first point.</summary>
    [Field] public Color startColor { get; set; } = Color.white;

    /// <summary>Tint at the last point.</summary>
    [Field] public Color endColor { get; set; } = Color.white;

    /// <summary>How far the picture has moved along, in its own lengths; change it each frame to let it stream.</summary>
    [Field] public float pictureOffset { get; set; }

    /// <summary>How it meets what is drawn already.</summary>
    [Field] public BlendMode blendMode { get; set; }

    /// <summary>Whether the points move with the object.</summary>
    [Field] public bool isLocal { get; set; }

    /// <summary>Moves one point; the list grows as needed.</summary>
    public void setPosition(int at, Vector2 place)
    {
        while (points.Count <= at)
            points.Add(default);
        points[at] = place;
    }

    internal override IEnumerable<Sprite?> pictures => [sprite];

    /// <inheritdoc/>
    public override Rect localBounds
    {
        get
        {
            if (points.Count == 0)
                return default;
            Vector2 min = points[0], max = min, margin = new(Math.Max(startWidth, endWidth));
            foreach (var point in points)
            {
                min = Vector2.Min(min, point);
                max = Vector2.Max(max, point);
            }
            return Rect.fromCorners(min - margin, max + margin);
        }
    }

    /// <inheritdoc/>
    public override Rect worldBounds => isLocal ? base.worldBounds : localBounds;

    /// <inheritdoc/>
    protected internal override void draw(Painter painter)
    {
        if (points.Count < 2)
            return;
        if (!isLocal)
            painter.matrix = painter.worldMatrix;
        if (material == null)
            painter.blendMode = blendMode;
        var length = 0f;
        for (var i = 1; i < points.Count; i++)
            length += Vector2.Distance(points[i - 1], points[i]);
        if (length <= 0)
            return;
        var tile = sprite == null ? length : startWidth * sprite.width / sprite.height;
        _band.Clear();
        var run = 0f;
        for (var i = 0; i < points.Count; i++)
        {
            if (i > 0)
                run += Vector2.Distance(points[i - 1], points[i]);
            var share = run / length;
            _band.Add(new Ribbon.Point(points[i], float.Lerp(startWidth, endWidth, share) / 2,
                Color.lerp(startColor, endColor, share) * color, run / tile - pictureOffset));
        }
        Ribbon.draw(painter, sprite, CollectionsMarshal.AsSpan(_band));
    }
}
