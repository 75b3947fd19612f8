using System.Numerics;
using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>Everything drawable in the world in the order in which it is drawn: sorting layer, order, place in the tree.</summary>
public sealed class DrawOrder
{
    private static readonly Shared<DrawOrder> _current = new(static () => new DrawOrder());

    private readonly List<DrawItem> _collected = [];
    private readonly List<DrawItem> _items = [];
    private readonly List<SortingBucket> _buckets = [new SortingBucket()];
    private readonly List<int> _maskGroups = [];
    private readonly List<SpriteMask> _masks = [];
    private readonly List<int> _groupParents = [];
    private readonly List<ClipNode> _clips = [];
    private readonly List<Drawable> _shapes = [];
    private readonly List<Camera> _cameras = [];

    /// <summary>The order of the running game.</summary>
    public static DrawOrder current => _current.value;

    /// <summary>Back to front.</summary>
    internal ReadOnlySpan<DrawItem> items => CollectionsMarshal.AsSpan(_items);

    internal ReadOnlySpan<ClipNode> clips => CollectionsMarshal.AsSpan(_clips);

    internal Drawable shape(int at) => _shapes[at];

    /// <summary>The cameras that are on, by depth.</summary>
    internal List<Camera> cameras
    {
        get
        {
            _cameras.Clear();
            foreach (var component in World.current.index.of(typeof(Camera)))
                if (component._isRunning)
                {
                    var camera = (Camera)component;
                    var at = _cameras.Count;
                    while (at > 0 && _cameras[at - 1].depth > camera.depth)
                        at--;
                    _cameras.Insert(at, camera);
                }
            return _cameras;
        }
    }

    /// <summary>Brings the order up to date with the world.</summary>
    public void build()
    {
        _collected.Clear();
        _items.Clear();
        _masks.Clear();
        _maskGroups.Clear();
        _groupParents.Clear();
        _clips.Clear();
        _shapes.Clear();
        _cameras.Clear();
        _buckets[0].clear();
        _groupParents.Add(-1);
        var context = new DrawContext(this);
        foreach (var root in World.current.rootList)
            collect(root.sceneObject, in context);
        emit(0);
    }

    /// <summary>
    /// Finds all that takes touches and is seen at a point of the screen (pixels from the
    /// lower left), the topmost first. Brings the order up to date first.
    /// </summary>
    public void findTouched(Vector2 screenPoint, List<Drawable> found)
    {
        found.Clear();
        build();
        var cameras = this.cameras;
        for (var i = cameras.Count - 1; i >= 0; i--)
        {
            var camera = cameras[i];
            if (!camera.pixelRect.contains(screenPoint))
                continue;
            var point = camera.screenToWorld(screenPoint);
            for (var j = _items.Count - 1; j >= 0; j--)
            {
                var item = _items[j];
                if (item.drawable.takesTouches && camera.sees(item.drawable.sceneObject) && !found.Contains(item.drawable)
                    && isUnclipped(item.clip, point) && item.drawable.isPointInside(point))
                    found.Add(item.drawable);
            }
        }
    }

    internal int addGroup(int parent, SortingLayer layer, int order)
    {
        var group = _groupParents.Count;
        if (_buckets.Count == group)
            _buckets.Add(new SortingBucket());
        _buckets[group].clear();
        _buckets[parent].add(layer, order, ~group);
        _groupParents.Add(parent);
        return group;
    }

    internal int addClip(int parent, Transform owner, Rect rectangle) =>
        addNode(new ClipNode { parent = parent, owner = owner, rectangle = rectangle });

    private int addNode(ClipNode node)
    {
        node.depth = node.parent < 0 ? 1 : _clips[node.parent].depth + 1;
        _clips.Add(node);
        return _clips.Count - 1;
    }

    private void collect(SceneObject thing, in DrawContext above)
    {
        if (!thing.isActive)
            return;
        var components = CollectionsMarshal.AsSpan(thing._components);
        var hasScope = false;
        foreach (var component in components)
            hasScope |= component is DrawScope && component._isRunning;
        if (!hasScope)
        {
            collect(thing, components, in above);
            return;
        }
        var context = above;
        foreach (var component in components)
            if (component is DrawScope scope && scope._isRunning)
                scope.enter(ref context);
        collect(thing, components, in context);
    }

    private void collect(SceneObject thing, ReadOnlySpan<Component> components, in DrawContext context)
    {
        foreach (var component in components)
            if (component is Drawable drawable && drawable._isRunning)
                add(drawable, in context);
        var children = CollectionsMarshal.AsSpan(thing.transform.childList);
        if (context.childrenMask == null)
        {
            foreach (var child in children)
                collect(child.sceneObject, in context);
            return;
        }
        var masked = context;
        masked.childrenMask = null;
        _shapes.Add(context.childrenMask);
        masked.clipNode = addNode(new ClipNode { parent = context.clipNode, firstShape = _shapes.Count - 1, shapeCount = 1 });
        foreach (var child in children)
            collect(child.sceneObject, in masked);
    }

    private void add(Drawable drawable, in DrawContext context)
    {
        if (drawable is SpriteMask mask)
        {
            _masks.Add(mask);
            _maskGroups.Add(context.group);
            return;
        }
        var place = drawable.sortedLike;
        var layer = place.sortingLayer ?? context.sortingLayer;
        var order = place.sortingLayer.HasValue ? place.sortingOrder : context.sortingOrder + place.sortingOrder;
        _buckets[context.group].add(layer, order, _collected.Count);
        _collected.Add(new DrawItem(drawable, context.alpha, context.clipNode));
        drawable.sortedLayer = layer;
        drawable.sortedOrder = order;
    }

    private void emit(int group)
    {
        var bucket = _buckets[group];
        bucket.sort();
        foreach (var member in bucket.members)
        {
            if (member < 0)
            {
                emit(~member);
                continue;
            }
            var item = _collected[member];
            if (item.drawable.maskInteraction != MaskInteraction.None)
                item = item with { clip = masksOf(item, group) };
            _items.Add(item);
        }
    }

    // Neighbours under the same masks share a node, since each costs a layer.
    private int masksOf(DrawItem item, int group)
    {
        var first = _shapes.Count;
        for (var i = 0; i < _masks.Count; i++)
            if (isWithin(group, _maskGroups[i]) && _masks[i].covers(item.drawable.sortedLayer, item.drawable.sortedOrder))
                _shapes.Add(_masks[i]);
        var count = _shapes.Count - first;
        var isOutside = item.drawable.maskInteraction == MaskInteraction.VisibleOutsideMask;
        if (count == 0 && isOutside)
            return item.clip;
        if (_clips.Count > 0 && _clips[^1] is { owner: null } last && last.parent == item.clip && last.isOutside == isOutside
            && last.shapeCount == count
            && CollectionsMarshal.AsSpan(_shapes).Slice(last.firstShape, count)
                .SequenceEqual(CollectionsMarshal.AsSpan(_shapes).Slice(first, count)))
        {
            _shapes.RemoveRange(first, count);
            return _clips.Count - 1;
        }
        return addNode(new ClipNode { parent = item.clip, firstShape = first, shapeCount = count, isOutside = isOutside });
    }

    private bool isWithin(int group, int ancestor)
    {
        while (group > ancestor)
            group = _groupParents[group];
        return group == ancestor;
    }

    private bool isUnclipped(int clip, Vector2 point)
    {
        for (; clip >= 0; clip = _clips[clip].parent)
        {
            var node = _clips[clip];
            if (node.owner != null)
            {
                if (!Matrix3x2.Invert(node.owner.worldMatrix, out var inverse)
                    || !node.rectangle.contains(Vector2.Transform(point, inverse)))
                    return false;
                continue;
            }
            var isInside = false;
            for (var i = 0; i < node.shapeCount && !isInside; i++)
                isInside = _shapes[node.firstShape + i].isPointInside(point);
            if (isInside == node.isOutside)
                return false;
        }
        return true;
    }
}
