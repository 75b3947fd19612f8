using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// The place of an object: position, rotation and scale under its parent, and for
/// interface elements a rectangle tied to the parent's.
/// </summary>
public sealed class Transform
{
    private readonly List<Transform> _children = [];
    private Vector3 _localPosition;
    private Vector3 _localRotation;
    private Vector3 _localScale = Vector3.One;
    private Matrix3x2 _world = Matrix3x2.Identity;
    private float _worldZ;
    private bool _isWorldKnown;
    private bool _isRect;
    private Vector2 _anchorMin = new(0.5f, 0.5f);
    private Vector2 _anchorMax = new(0.5f, 0.5f);
    private Vector2 _pivot = new(0.5f, 0.5f);
    private Vector2 _anchoredPosition;
    private Vector2 _sizeDelta;

    internal int layoutControllers;
    internal bool isLayoutWaiting;
    internal bool carriesCamera;

    internal Transform(SceneObject owner) => sceneObject = owner;

    /// <summary>The object that stands here.</summary>
    public SceneObject sceneObject { get; }

    /// <summary>What it hangs below, or null for a root.</summary>
    public Transform? parent { get; private set; }

    /// <summary>How many objects hang directly below.</summary>
    public int childCount => _children.Count;

    /// <summary>Counts up whenever place, size, or that of anything above has changed; for caches.</summary>
    public int version { get; private set; }

    /// <summary>One of the direct children, in drawing order.</summary>
    public Transform child(int at) => _children[at];

    /// <summary>The place among its siblings; later ones are drawn in front.</summary>
    public int siblingIndex
    {
        get => siblings.IndexOf(this);
        set
        {
            var list = siblings;
            if (!list.Remove(this))
                return;
            list.Insert(Math.Clamp(value, 0, list.Count), this);
            World.current.treeChanged(parent);
        }
    }

    /// <summary>
    /// Hangs it below another parent, or makes it a root; with <paramref name="keepWorldPlace"/> it stays where it is seen.
    /// </summary>
    public void setParent(Transform? newParent, bool keepWorldPlace = true)
    {
        if (newParent == parent || sceneObject.isDestroyed || newParent?.sceneObject.isDestroyed == true)
            return;
        for (var at = newParent; at != null; at = at.parent)
            if (at == this)
                throw new InvalidOperationException($"{sceneObject.path} can't hang below itself");
        var place = keepWorldPlace ? worldMatrix : default;
        var z = keepWorldPlace ? worldZ : 0;
        var oldParent = parent;
        siblings.Remove(this);
        parent = newParent;
        siblings.Add(this);
        markMoved();
        if (keepWorldPlace)
            setWorldPlace(place, z);
        World.current.treeChanged(oldParent);
        World.current.treeChanged(newParent);
        sceneObject.updateActive(newParent?.sceneObject.isActive ?? true);
    }

    /// <summary>Position under the parent, from the parent's pivot.</summary>
    public Vector3 localPosition
    {
        get
        {
            if (!_isRect)
                return _localPosition;
            var place = anchorPoint() + _anchoredPosition;
            return new Vector3(place, _localPosition.Z);
        }
        set
        {
            if (_isRect)
                _anchoredPosition = new Vector2(value.X, value.Y) - anchorPoint();
            _localPosition = value;
            markMoved();
        }
    }

    /// <summary>Turn in degrees about each axis, applied z, then x, then y. May exceed a full turn.</summary>
    public Vector3 localRotation
    {
        get => _localRotation;
        set
        {
            _localRotation = value;
            markMoved();
        }
    }

    /// <summary>Turn in the picture's plane, in degrees, counter-clockwise.</summary>
    public float angle
    {
        get => _localRotation.Z;
        set => localRotation = _localRotation with { Z = value };
    }

    /// <summary>Scale under the parent; negative parts mirror.</summary>
    public Vector3 localScale
    {
        get => _localScale;
        set
        {
            _localScale = value;
            markMoved();
        }
    }

    /// <summary>Position in the world.</summary>
    public Vector3 position
    {
        get
        {
            var matrix = worldMatrix;
            return new Vector3(matrix.M31, matrix.M32, _worldZ);
        }
        set
        {
            if (parent == null)
            {
                localPosition = value;
                return;
            }
            var local = parent.toLocal(new Vector2(value.X, value.Y));
            localPosition = new Vector3(local, value.Z - parent.worldZ);
        }
    }

    /// <summary>The scale that all parents and its own make together, without signs of turns.</summary>
    public Vector2 worldScale
    {
        get
        {
            var m = worldMatrix;
            return new Vector2(MathF.Sqrt(m.M11 * m.M11 + m.M12 * m.M12), MathF.Sqrt(m.M21 * m.M21 + m.M22 * m.M22));
        }
    }

    /// <summary>From own coordinates to the world's.</summary>
    public Matrix3x2 worldMatrix
    {
        get
        {
            World.current.layout.settle(this);
            if (!_isWorldKnown)
            {
                _world = localMatrix();
                _worldZ = _localPosition.Z;
                if (parent != null)
                {
                    _world *= parent.worldMatrix;
                    _worldZ += parent._worldZ;
                }
                _isWorldKnown = true;
            }
            return _world;
        }
    }

    /// <summary>A point of this object in the world.</summary>
    public Vector2 toWorld(Vector2 local) => Vector2.Transform(local, worldMatrix);

    /// <summary>A point of the world as this object sees it; its own origin where it is scaled to nothing.</summary>
    public Vector2 toLocal(Vector2 world) =>
        Matrix3x2.Invert(worldMatrix, out var inverse) ? Vector2.Transform(world, inverse) : Vector2.Zero;

    /// <summary>Whether this is an interface element with a rectangle.</summary>
    public bool isRect
    {
        get => _isRect;
        set
        {
            if (_isRect == value)
                return;
            if (value)
            {
                _isRect = true;
                _anchoredPosition = new Vector2(_localPosition.X, _localPosition.Y) - anchorPoint();
            }
            else
            {
                _localPosition = localPosition;
                _isRect = false;
            }
            markResized();
        }
    }

    /// <summary>The point of the parent's rectangle (0 to 1) that the lower left corner follows.</summary>
    public Vector2 anchorMin { get => _anchorMin; set { if (_anchorMin != value) { _anchorMin = value; markResized(); } } }

    /// <summary>The point of the parent's rectangle (0 to 1) that the upper right corner follows.</summary>
    public Vector2 anchorMax { get => _anchorMax; set { if (_anchorMax != value) { _anchorMax = value; markResized(); } } }

    /// <summary>The point of the own rectangle (0 to 1) about which it turns and grows.</summary>
    public Vector2 pivot { get => _pivot; set { if (_pivot != value) { _pivot = value; markResized(); } } }

    /// <summary>The place of the pivot, measured from the anchors.</summary>
    public Vector2 anchoredPosition
    {
        get => _anchoredPosition;
        set { if (_anchoredPosition != value) { _anchoredPosition = value; markMoved(); } }
    }

    /// <summary>How much larger the rectangle is than the space between its anchors.</summary>
    public Vector2 sizeDelta { get => _sizeDelta; set { if (_sizeDelta != value) { _sizeDelta = value; markResized(); } } }

    /// <summary>The lower left corner, measured from its anchor.</summary>
    public Vector2 offsetMin
    {
        get => _anchoredPosition - _sizeDelta * _pivot;
        set
        {
            var change = value - offsetMin;
            _sizeDelta -= change;
            _anchoredPosition += change * (Vector2.One - _pivot);
            markResized();
        }
    }

    /// <summary>The upper right corner, measured from its anchor.</summary>
    public Vector2 offsetMax
    {
        get => _anchoredPosition + _sizeDelta * (Vector2.One - _pivot);
        set
        {
            var change = value - offsetMax;
            _sizeDelta += change;
            _anchoredPosition += change * _pivot;
            markResized();
        }
    }

    /// <summary>The own rectangle in own coordinates; the pivot lies at 0, 0.</summary>
    public Rect rect
    {
        get
        {
            World.current.layout.settle(this);
            return currentRect;
        }
    }

    /// <summary>The upright rectangle in the world that holds this element.</summary>
    public Rect worldRect
    {
        get
        {
            var own = rect;
            Vector2 a = toWorld(own.min), b = toWorld(own.max), c = toWorld(new Vector2(own.x, own.y + own.height)),
                d = toWorld(new Vector2(own.x + own.width, own.y));
            return Rect.fromCorners(Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
        }
    }

    /// <summary>Makes the rectangle as large as asked along one axis (0 across, 1 up), whatever its anchors.</summary>
    public void setSize(int axis, float size)
    {
        var parentSize = parent is { _isRect: true } above ? above.currentRect.size : Vector2.Zero;
        var delta = _sizeDelta;
        delta[axis] = size - parentSize[axis] * (_anchorMax[axis] - _anchorMin[axis]);
        sizeDelta = delta;
    }

    /// <summary>The rectangle as it stands, without bringing the layout up to date: for layout code itself.</summary>
    internal Rect currentRect
    {
        get
        {
            if (!_isRect)
                return default;
            var size = _sizeDelta;
            if (parent is { _isRect: true } above && _anchorMin != _anchorMax)
                size += above.currentRect.size * (_anchorMax - _anchorMin);
            return new Rect(-_pivot.X * size.X, -_pivot.Y * size.Y, size.X, size.Y);
        }
    }

    internal float worldZ
    {
        get
        {
            _ = worldMatrix;
            return _worldZ;
        }
    }

    /// <summary>What stands at the top of this tree.</summary>
    public Transform root => parent?.root ?? this;

    /// <summary>Whether it hangs below another, at any depth.</summary>
    public bool isBelow(Transform other)
    {
        for (var at = parent; at != null; at = at.parent)
            if (at == other)
                return true;
        return false;
    }

    /// <summary>Takes over everything that says where another stands under its parent.</summary>
    internal void takePlaceOf(Transform other)
    {
        _localPosition = other._localPosition;
        _localRotation = other._localRotation;
        _localScale = other._localScale;
        _isRect = other._isRect;
        _anchorMin = other._anchorMin;
        _anchorMax = other._anchorMax;
        _pivot = other._pivot;
        _anchoredPosition = other._anchoredPosition;
        _sizeDelta = other._sizeDelta;
        markResized();
    }

    /// <summary>The direct children without the cost of an interface call: for the drawing order.</summary>
    internal List<Transform> childList => _children;

    internal void detach()
    {
        siblings.Remove(this);
        World.current.treeChanged(parent);
        parent = null;
    }

    private List<Transform> siblings => parent?._children ?? World.current.rootsOf(this);

    private void markResized()
    {
        World.current.layout.resized(this);
        markMoved();
    }

    private void markMoved()
    {
        version++;
        if (carriesCamera)
            World.current.layout.rootsMoved();
        if (!_isWorldKnown && _children.Count == 0)
            return;
        _isWorldKnown = false;
        foreach (var child in _children)
            child.markMoved();
    }

    private Vector2 anchorPoint()
    {
        if (parent is not { _isRect: true } above)
            return Vector2.Zero;
        var space = above.currentRect;
        return space.min + space.size * (_anchorMin + (_anchorMax - _anchorMin) * _pivot);
    }

    private Matrix3x2 localMatrix()
    {
        var place = localPosition;
        var scale = _localScale;
        if (_localRotation == Vector3.Zero)
            return new Matrix3x2(scale.X, 0, 0, scale.Y, place.X, place.Y);
        var (sz, cz) = sinCos(_localRotation.Z);
        var (sx, cx) = sinCos(_localRotation.X);
        var (sy, cy) = sinCos(_localRotation.Y);
        return new Matrix3x2(
            (cy * cz + sx * sy * sz) * scale.X, cx * sz * scale.X,
            (sx * sy * cz - cy * sz) * scale.Y, cx * cz * scale.Y,
            place.X, place.Y);
    }

    private void setWorldPlace(Matrix3x2 world, float z)
    {
        var local = world;
        if (parent != null && Matrix3x2.Invert(parent.worldMatrix, out var inverse))
            local *= inverse;
        var scaleX = MathF.Sqrt(local.M11 * local.M11 + local.M12 * local.M12);
        var scaleY = MathF.Sqrt(local.M21 * local.M21 + local.M22 * local.M22);
        var isMirrored = local.GetDeterminant() < 0;
        _localRotation = new Vector3(0, 0, MathF.Atan2(local.M12, local.M11) * 180 / MathF.PI);
        _localScale = new Vector3(scaleX, isMirrored ? -scaleY : scaleY, _localScale.Z);
        localPosition = new Vector3(local.M31, local.M32, z - (parent?.worldZ ?? 0));
    }

    private static (float sin, float cos) sinCos(float degrees)
    {
        // Whole quarter turns must be exact, or a mirrored picture is a hair off.
        var turned = degrees % 360;
        return turned switch
        {
            0 => (0, 1),
            90 or -270 => (1, 0),
            180 or -180 => (0, -1),
            270 or -90 => (-1, 0),
            _ => MathF.SinCos(turned * MathF.PI / 180),
        };
    }
}
