using System.Numerics;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>Draws what one camera sees, in the world's order and within its clips and masks.</summary>
internal sealed class CameraPainter
{
    private const long retryAfter = 60;

    private readonly Painter _painter;
    private readonly SKPaint _inside = new() { BlendMode = SKBlendMode.DstIn };
    private readonly SKPaint _outside = new() { BlendMode = SKBlendMode.DstOut };
    private DrawOrder _order = null!;
    private SKCanvas _canvas = null!;
    private int _clip;

    internal CameraPainter(Painter painter) => _painter = painter;

    /// <summary>Draws into an area of the canvas, given in pixels from the lower left of a target of that height.</summary>
    internal void draw(Camera camera, DrawOrder order, SKCanvas canvas, Rect area, float targetHeight)
    {
        _order = order;
        _canvas = canvas;
        _clip = -1;
        var toPixels = camera.toPixels(area, targetHeight);
        if (!Matrix3x2.Invert(toPixels, out var toWorld))
            return;
        var seen = new Rect(area.x, targetHeight - area.y - area.height, area.width, area.height).movedBy(toWorld);
        _painter.worldMatrix = toPixels;
        canvas.Save();
        canvas.ClipRect(new SKRect(area.x, targetHeight - area.y - area.height, area.x + area.width, targetHeight - area.y));
        if (camera.backgroundColor is { } background)
            canvas.DrawColor(new SKColor(Color.toByte(background.r), Color.toByte(background.g), Color.toByte(background.b),
                Color.toByte(background.a)));
        foreach (ref readonly var item in order.items)
        {
            var drawable = item.drawable;
            if (item.alpha <= 0 || drawable.color.a <= 0 || !camera.sees(drawable.sceneObject) || !drawable.worldBounds.overlaps(seen))
                continue;
            if (item.clip != _clip)
                moveTo(item.clip);
            draw(drawable, item.alpha);
        }
        moveTo(-1);
        _painter.flush();
        canvas.Restore();
    }

    private void draw(Drawable drawable, float alpha)
    {
        _painter.matrix = drawable.transform.worldMatrix * _painter.worldMatrix;
        _painter.alpha = alpha;
        _painter.material = drawable.material;
        _painter.blendMode = drawable.material?.blendMode ?? BlendMode.Normal;
        if (drawable.failedAt != 0 && World.current.clock.frame - drawable.failedAt < retryAfter)
            return;
        try
        {
            drawable.draw(_painter);
            drawable.failedAt = 0;
        }
        catch (Exception e)
        {
            // Once is enough: it would fail again in each frame.
            if (drawable.failedAt == 0)
                Log.exception(e, $"drawing {drawable.GetType().Name} on {drawable.sceneObject.path}");
            drawable.failedAt = Math.Max(World.current.clock.frame, 1);
        }
    }

    private void moveTo(int target)
    {
        _painter.flush();
        var clips = _order.clips;
        while (_clip >= 0 && !holds(_clip, target))
        {
            leave(in clips[_clip]);
            _clip = clips[_clip].parent;
        }
        enterDownTo(target);
        _clip = target;
    }

    private bool holds(int outer, int inner)
    {
        var clips = _order.clips;
        while (inner >= 0 && clips[inner].depth > clips[outer].depth)
            inner = clips[inner].parent;
        return inner == outer;
    }

    private void enterDownTo(int target)
    {
        if (target == _clip)
            return;
        ref readonly var node = ref _order.clips[target];
        enterDownTo(node.parent);
        enter(in node);
    }

    private void enter(in ClipNode node)
    {
        _canvas.Save();
        if (node.owner != null)
        {
            clipTo(node.rectangle, node.owner.worldMatrix * _painter.worldMatrix);
            return;
        }
        if (!node.isOutside)
        {
            var bounds = default(Rect);
            for (var i = 0; i < node.shapeCount; i++)
            {
                var shape = _order.shape(node.firstShape + i).worldBounds.movedBy(_painter.worldMatrix);
                bounds = i == 0 ? shape : bounds.union(shape);
            }
            // A soft edge reaches a little beyond the shape.
            _canvas.ClipRect(new SKRect(MathF.Floor(bounds.x - 1), MathF.Floor(bounds.y - 1), MathF.Ceiling(bounds.x + bounds.width + 1),
                MathF.Ceiling(bounds.y + bounds.height + 1)));
        }
        _canvas.SaveLayer();
    }

    private void leave(in ClipNode node)
    {
        if (node.owner == null)
        {
            _canvas.SaveLayer(node.isOutside ? _outside : _inside);
            _painter.drawsShape = true;
            for (var i = 0; i < node.shapeCount; i++)
                draw(_order.shape(node.firstShape + i), 1);
            _painter.flush();
            _painter.drawsShape = false;
            _canvas.Restore();
            _canvas.Restore();
        }
        _canvas.Restore();
    }

    private void clipTo(Rect rectangle, Matrix3x2 matrix)
    {
        if (matrix.M12 == 0 && matrix.M21 == 0)
        {
            var box = rectangle.movedBy(matrix);
            _canvas.ClipRect(new SKRect(box.x, box.y, box.x + box.width, box.y + box.height));
            return;
        }
        Span<SKPoint> corners = stackalloc SKPoint[4];
        Vector2 a = rectangle.min, c = rectangle.max;
        corners[0] = toPoint(a);
        corners[1] = toPoint(new Vector2(a.X, c.Y));
        corners[2] = toPoint(c);
        corners[3] = toPoint(new Vector2(c.X, a.Y));
        using var builder = new SKPathBuilder();
        builder.AddPoly(corners, true);
        using var path = builder.Detach();
        _canvas.ClipPath(path, SKClipOperation.Intersect, true);

        SKPoint toPoint(Vector2 at)
        {
            var moved = Vector2.Transform(at, matrix);
            return new SKPoint(moved.X, moved.Y);
        }
    }
}
