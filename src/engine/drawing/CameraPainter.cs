/*
 * Turns the items of a draw order into draw list steps for one camera. Each item that may be
 * visible first moves the open clips to its own, then draws through the shared painter, whose
 * world matrix must be set before. Clips form a tree and are opened and closed like a stack: every
 * Clip, Layer, Inside or Outside step needs its End, so entering and leaving must match. The
 * fields hold the state of one draw call, so calls can't overlap.
 */
using System.Numerics;

namespace Velmora.Engine;

/// <summary>Lists what one camera sees, in the world's order and within its clips and masks.</summary>
internal sealed class CameraPainter
{
    /// <summary>
    /// In frames: what failed in frame 100 is left out up to 159 and tried again in 160.
    /// </summary>
    private const long retryAfter = 60;

    private readonly Painter _painter;
    private DrawOrder _order = null!;
    private DrawList _list = null!;
    private Rect _area;
    /// <summary>
    /// Index of the innermost open clip, -1 for none.
    /// </summary>
    private int _clip;

    internal CameraPainter(Painter painter) => _painter = painter;

    /// <summary>What was left out since its picture isn't there yet.</summary>
    internal MissingPictures missing { get; } = new();

    /// <summary>Draws into an area given in pixels from the lower left of a target of that height.</summary>
    internal void draw(Camera camera, DrawOrder order, DrawList list, Rect area, float targetHeight)
    {
        _order = order;
        _list = list;
        _clip = -1;
        var toPixels = camera.toPixels(area, targetHeight);
        // An area of height 0 has no inverse. Nothing is listed yet, so no End is owed.
        if (!Matrix3x2.Invert(toPixels, out var toWorld))
            return;
        // Now y counts from the top: in a target 600 high, y 100 with height 200 becomes 300.
        _area = area = area with { y = targetHeight - area.y - area.height };
        var seen = area.movedBy(toWorld);
        _painter.worldMatrix = toPixels;
        clip(area, Matrix3x2.Identity);
        if (camera.backgroundColor is { } background)
            _painter.fillAll(area, background);
        foreach (ref readonly var item in order.items)
        {
            var drawable = item.drawable;
            if (item.alpha <= 0 || drawable.color.a <= 0 || !camera.sees(drawable.sceneObject) || !drawable.worldBounds.overlaps(seen))
                continue;
            // Only after the tests above, so that a mask without visible items adds no steps.
            if (item.clip != _clip)
                moveTo(item.clip);
            if (drawable.hidesOthers)
                missing.forget();
            draw(drawable, item.alpha);
        }
        moveTo(-1);
        end();
    }

    private void draw(Drawable drawable, float alpha)
    {
        _painter.missing = null;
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
            if (_painter.missing is { } place)
                missing.note(place.intersect(seenArea), alpha * drawable.color.a);
        }
        catch (Exception e)
        {
            // Once is enough: it would fail again in each frame.
            if (drawable.failedAt == 0)
                Log.exception(e, $"drawing {drawable.GetType().Name} on {drawable.sceneObject.path}");
            // 0 stands for no failure, so one in frame 0 is kept as 1.
            drawable.failedAt = Math.Max(World.current.clock.frame, 1);
        }
    }

    /// <summary>What the present limits leave of the area.</summary>
    private Rect seenArea
    {
        get
        {
            var seen = _area;
            // Outside clips are passed over, since what they leave is no rectangle.
            for (var at = _clip; at >= 0; at = _order.clips[at].parent)
                if (!_order.clips[at].isOutside)
                    seen = seen.intersect(boundsOf(in _order.clips[at]));
            return seen;
        }
    }

    /// <summary>In pixels.</summary>
    private Rect boundsOf(in ClipNode node)
    {
        if (node.owner != null)
            return node.rectangle.movedBy(node.owner.worldMatrix * _painter.worldMatrix);
        var bounds = default(Rect);
        for (var i = 0; i < node.shapeCount; i++)
        {
            var shape = _order.shape(node.firstShape + i).worldBounds.movedBy(_painter.worldMatrix);
            // A union with the empty default would stretch the bounds to the origin.
            bounds = i == 0 ? shape : bounds.union(shape);
        }
        return bounds;
    }

    /// <summary>
    /// From B to its sibling C, B is left, their parent stays open and C is entered. -1 leaves all.
    /// </summary>
    private void moveTo(int target)
    {
        var clips = _order.clips;
        while (_clip >= 0 && !holds(_clip, target))
        {
            leave(in clips[_clip]);
            _clip = clips[_clip].parent;
        }
        enterDownTo(target);
        _clip = target;
    }

    /// <summary>
    /// Climbs from inner to outer's depth, which needs parents to have a smaller depth than their
    /// children.
    /// </summary>
    private bool holds(int outer, int inner)
    {
        var clips = _order.clips;
        while (inner >= 0 && clips[inner].depth > clips[outer].depth)
            inner = clips[inner].parent;
        return inner == outer;
    }

    /// <summary>
    /// Parents are entered first. The recursion ends at _clip, which therefore changes only
    /// afterwards.
    /// </summary>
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
        if (node.owner != null)
        {
            clip(node.rectangle, node.owner.worldMatrix * _painter.worldMatrix);
            return;
        }
        if (!node.isOutside)
        {
            // Rounds outwards to whole pixels: 10.4 to 20.2 becomes 9 to 22.
            var bounds = boundsOf(in node);
            // A soft edge reaches a little beyond the shape.
            clip(Rect.fromCorners(floor(bounds.min - Vector2.One), -floor(-bounds.max - Vector2.One)), Matrix3x2.Identity);
        }
        _list.add(new DrawStep(DrawStepKind.Layer));
    }

    private void leave(in ClipNode node)
    {
        if (node.owner == null)
        {
            _list.add(new DrawStep(node.isOutside ? DrawStepKind.Outside : DrawStepKind.Inside));
            _painter.drawsShape = true;
            for (var i = 0; i < node.shapeCount; i++)
                draw(_order.shape(node.firstShape + i), 1);
            _painter.drawsShape = false;
            // One End for Inside or Outside, one for the Layer. The Clip's follows below, as an
            // outside node opened none.
            end();
            end();
        }
        if (!node.isOutside)
            end();
    }

    private void clip(Rect rectangle, Matrix3x2 matrix) =>
        _list.add(new DrawStep(DrawStepKind.Clip) { rectangle = rectangle, matrix = matrix });

    private void end() => _list.add(new DrawStep(DrawStepKind.End));

    private static Vector2 floor(Vector2 at) => new(MathF.Floor(at.X), MathF.Floor(at.Y));
}
