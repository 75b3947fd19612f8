using System.Numerics;

namespace Velmora.Engine;

/// <summary>Moves something large behind a window, by dragging, wheel, bars or code.</summary>
public sealed class ScrollView : Component, IDrag, IWheel
{
    private const float _wheelStep = 90;

    private Vector2 _dragStart;
    private Vector2 _contentStart;
    private Vector2 _lastPlace;
    private Vector2 _lastPosition = new(-1, -1);
    private Vector2 _lastPart;
    private bool _isDragged;
    private bool _hasBars;

    /// <summary>What moves.</summary>
    [Field] public Transform? content { get; set; }

    /// <summary>The window; null takes the own rectangle.</summary>
    [Field] public Transform? viewport { get; set; }

    /// <summary>Whether it moves to the sides.</summary>
    [Field] public bool horizontal { get; set; }

    /// <summary>Whether it moves up and down.</summary>
    [Field] public bool vertical { get; set; } = true;

    /// <summary>What happens at the ends.</summary>
    [Field] public ScrollLimits limits { get; set; }

    /// <summary>Whether it glides on when it is let go.</summary>
    [Field] public bool hasInertia { get; set; } = true;

    /// <summary>How much of its speed is left after a second of gliding.</summary>
    [Field] public float glide { get; set; } = 0.135f;

    /// <summary>How far it moves for each step of the finger.</summary>
    [Field] public float dragFactor { get; set; } = 1;

    /// <summary>Shows and changes the place from left to right.</summary>
    [Field] public ScrollBar? horizontalBar { get; set; }

    /// <summary>Shows and changes the place from bottom to top.</summary>
    [Field] public ScrollBar? verticalBar { get; set; }

    /// <summary>Raised with the new position whenever it has moved.</summary>
    [Field] public SceneEvent<Vector2> changed { get; } = new();

    /// <summary>Units a second at which it glides.</summary>
    public Vector2 velocity { get; set; }

    /// <summary>Whether a finger holds it.</summary>
    public bool isDragged => _isDragged;

    /// <summary>The place of the window over the content: 0 at the left, 1 at the right.</summary>
    public float horizontalPosition { get => positionOf(0); set => moveTo(0, value); }

    /// <summary>The place of the window over the content: 0 at the bottom, 1 at the top.</summary>
    public float verticalPosition { get => positionOf(1); set => moveTo(1, value); }

    /// <summary>Ends all gliding.</summary>
    public void stop() => velocity = Vector2.Zero;

    void IDrag.onDragPossible(PointerEvent pointer) => stop();

    void IDrag.onDragBegin(PointerEvent pointer)
    {
        if (content == null || !tryFind(pointer, out _dragStart))
            return;
        _contentStart = content.anchoredPosition;
        _isDragged = true;
    }

    void IDrag.onDrag(PointerEvent pointer)
    {
        if (!_isDragged || content == null || !tryFind(pointer, out var place))
            return;
        var way = (place - _dragStart) * dragFactor;
        put(_contentStart + new Vector2(horizontal ? way.X : 0, vertical ? way.Y : 0));
        var excess = this.excess;
        if (excess == Vector2.Zero || limits == ScrollLimits.None)
            return;
        put(content.anchoredPosition + excess - (limits == ScrollLimits.Elastic ? stretch(excess) : Vector2.Zero));
    }

    void IDrag.onDragEnd(PointerEvent pointer) => _isDragged = false;

    void IWheel.onWheel(PointerEvent pointer)
    {
        if (content == null)
            return;
        stop();
        var way = vertical
            ? new Vector2(horizontal ? -pointer.wheel.X : 0, -pointer.wheel.Y)
            : new Vector2(pointer.wheel.Y - pointer.wheel.X, 0);
        // A list that begins at the bottom stands upside down.
        if (window.worldMatrix.M22 < 0)
            way.Y = -way.Y;
        put(content.anchoredPosition + way * _wheelStep);
        put(content.anchoredPosition + excess);
    }

    /// <inheritdoc/>
    protected internal override void onEnabled()
    {
        _lastPosition = new Vector2(-1, -1);
        if (_hasBars)
            return;
        _hasBars = true;
        if (horizontalBar != null)
            horizontalBar.onMoved += place => moveTo(0, place);
        if (verticalBar != null)
            verticalBar.onMoved += place => moveTo(1, place);
    }

    /// <inheritdoc/>
    protected internal override void onDisabled()
    {
        _isDragged = false;
        stop();
    }

    /// <inheritdoc/>
    protected internal override void onAfterFrame()
    {
        if (content is not { sceneObject.isDestroyed: false })
            return;
        var seconds = World.current.clock.realDeltaTime;
        if (_isDragged)
        {
            if (hasInertia)
                velocity = Vector2.Lerp(velocity, (content.anchoredPosition - _lastPlace) / seconds, Math.Min(1, seconds * 10));
        }
        else
            glideOn(seconds);
        _lastPlace = content.anchoredPosition;
        report();
    }

    private Transform window => viewport ?? transform;

    private void glideOn(float seconds)
    {
        var excess = limits == ScrollLimits.None ? Vector2.Zero : this.excess;
        if (excess == Vector2.Zero && velocity == Vector2.Zero)
            return;
        var place = content!.anchoredPosition;
        var speed = velocity;
        for (var axis = 0; axis < 2; axis++)
        {
            if (excess[axis] != 0 && limits == ScrollLimits.Elastic)
            {
                // A critically damped spring: back to the end quickly and without a swing.
                const float stiffness = 14;
                var way = -excess[axis];
                var pull = (speed[axis] + stiffness * way) * seconds;
                var decay = MathF.Exp(-stiffness * seconds);
                var next = (way + pull) * decay;
                speed[axis] = (speed[axis] - stiffness * pull) * decay;
                if (MathF.Abs(next) < 0.5f && MathF.Abs(speed[axis]) < 10)
                    next = speed[axis] = 0;
                place[axis] += excess[axis] + next;
                continue;
            }
            speed[axis] *= hasInertia ? MathF.Pow(glide, seconds) : 0;
            if (MathF.Abs(speed[axis]) < 2)
                speed[axis] = 0;
            place[axis] += speed[axis] * seconds;
        }
        velocity = speed;
        put(place);
        if (limits == ScrollLimits.Clamped && this.excess is var over && over != Vector2.Zero)
        {
            put(content.anchoredPosition + over);
            stop();
        }
    }

    private void report()
    {
        var position = new Vector2(positionOf(0), positionOf(1));
        var part = new Vector2(seenPart(0), seenPart(1));
        if (Vector2.DistanceSquared(position, _lastPosition) < 1e-9f && Vector2.DistanceSquared(part, _lastPart) < 1e-9f)
            return;
        _lastPosition = position;
        _lastPart = part;
        horizontalBar?.show(position.X, part.X);
        verticalBar?.show(position.Y, part.Y);
        changed.invoke(position);
    }

    private void put(Vector2 place)
    {
        if (content!.anchoredPosition != place)
            content.anchoredPosition = place;
    }

    private float positionOf(int axis)
    {
        if (content == null)
            return 0;
        var (seen, all) = (window.rect, contentRect);
        var hidden = all.size[axis] - seen.size[axis];
        return hidden <= 0.01f ? (axis == 1 ? 1 : 0) : (seen.min[axis] - all.min[axis]) / hidden;
    }

    private float seenPart(int axis) => content == null ? 1 : window.rect.size[axis] / Math.Max(contentRect.size[axis], 0.01f);

    private void moveTo(int axis, float position)
    {
        if (content == null)
            return;
        var (seen, all) = (window.rect, contentRect);
        var hidden = all.size[axis] - seen.size[axis];
        if (hidden <= 0.01f)
            return;
        var place = content.anchoredPosition;
        place[axis] += seen.min[axis] - hidden * position - all.min[axis];
        put(place);
        stop();
    }

    /// <summary>How the content must move so that no empty space shows.</summary>
    private Vector2 excess
    {
        get
        {
            var (seen, all) = (window.rect, contentRect);
            var way = Vector2.Zero;
            for (var axis = 0; axis < 2; axis++)
            {
                if (!(axis == 0 ? horizontal : vertical))
                    continue;
                var (low, high) = (all.min[axis], all.max[axis]);
                var spare = seen.size[axis] - all.size[axis];
                if (spare > 0)
                {
                    // Contents that fit stay where their pivot holds them.
                    low -= spare * content!.pivot[axis];
                    high = low + seen.size[axis];
                }
                if (high < seen.max[axis] - 0.01f)
                    way[axis] = seen.max[axis] - high;
                else if (low > seen.min[axis] + 0.01f)
                    way[axis] = seen.min[axis] - low;
            }
            return way;
        }
    }

    /// <summary>The content's rectangle as the window sees it.</summary>
    private Rect contentRect
    {
        get
        {
            var own = content!.rect;
            Vector2 a = window.toLocal(content.toWorld(own.min)), b = window.toLocal(content.toWorld(own.max));
            return Rect.fromCorners(Vector2.Min(a, b), Vector2.Max(a, b));
        }
    }

    private Vector2 stretch(Vector2 excess)
    {
        var space = window.rect.size;
        return new Vector2(soften(excess.X, space.X), soften(excess.Y, space.Y));
    }

    private static float soften(float excess, float space) =>
        space <= 0 ? 0 : (1 - 1 / (MathF.Abs(excess) * 0.55f / space + 1)) * space * MathF.Sign(excess);

    private bool tryFind(PointerEvent pointer, out Vector2 place)
    {
        place = default;
        if (sceneObject.getInParent<Canvas>()?.camera is not { } camera)
            return false;
        place = window.toLocal(camera.screenToWorld(pointer.position));
        return true;
    }
}
