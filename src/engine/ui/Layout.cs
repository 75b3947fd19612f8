namespace Velmora.Engine;

/// <summary>Keeps groups, fitted labels and canvases arranged, and brings them up to date just before somebody reads a place.</summary>
internal sealed class Layout
{
    private const int _mostRounds = 20_000;

    private readonly List<Transform> _waiting = [];
    private readonly List<ILayoutRoot> _roots = [];
    private bool _isDirty;
    private bool _isSettling;
    private bool _hadRoots;
    private Transform? _arranged;

    /// <summary>Grows with each pass, so that groups measure their children once in it.</summary>
    internal int pass { get; private set; }

    /// <summary>Called before a place or size is read.</summary>
    internal void settle(Transform reader)
    {
        if (_isDirty && !_isSettling)
            settleAll();
    }

    /// <summary>Called when a rectangle was given another size or anchor.</summary>
    internal void resized(Transform element)
    {
        if (!element.isRect)
            return;
        if (!_isSettling && element.parent is { layoutControllers: > 0 })
            changed(element);
        spread(element);
    }

    /// <summary>Called when children came, went or changed places below an object.</summary>
    internal void childrenChanged(Transform parent)
    {
        if (parent.layoutControllers > 0)
            changed(parent);
    }

    /// <summary>Called when an element wants another size than before.</summary>
    internal void changed(Transform element)
    {
        var top = topOf(element);
        if (top.layoutControllers > 0)
            wait(top);
    }

    /// <summary>Arranges one element and what it holds at once.</summary>
    internal void rebuild(Transform element)
    {
        if (_isSettling)
            return;
        _isSettling = true;
        try
        {
            arrange(topOf(element));
        }
        finally
        {
            _isSettling = false;
        }
    }

    /// <summary>
    /// How large an element wants to be: what its <see cref="LayoutElement"/> says, else the largest wish of its components.
    /// </summary>
    internal static LayoutSize measure(Transform element, int axis)
    {
        var wish = LayoutSize.none;
        var order = LayoutSize.none;
        var components = element.sceneObject.components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not ILayoutElement part || !components[i].enabled)
                continue;
            if (part is LayoutElement)
                order = part.measure(axis);
            else
                wish = wish.max(part.measure(axis));
        }
        return order.or(wish);
    }

    /// <summary>Adds what follows something outside the tree, such as a canvas its camera.</summary>
    internal void add(ILayoutRoot root)
    {
        if (!_hadRoots)
        {
            _hadRoots = true;
            Screen.onResized += rootsMoved;
            // For what nobody reports, such as another camera that became the main one by its tag.
            World.current.onPhase(FramePhase.Input, rootsMoved);
        }
        _roots.Add(root);
        rootsMoved();
    }

    internal void remove(ILayoutRoot root) => _roots.Remove(root);

    /// <summary>Called when a camera or the window changed, before anybody reads a place on a canvas.</summary>
    internal void rootsMoved() => _isDirty |= _roots.Count > 0;

    /// <summary>Makes groups measure anew outside a pass.</summary>
    internal void beginMeasuring() => pass++;

    private void settleAll()
    {
        _isSettling = true;
        _isDirty = false;
        try
        {
            for (var i = 0; i < _roots.Count; i++)
                _roots[i].follow();
            for (var i = 0; i < _waiting.Count; i++)
            {
                if (i == _mostRounds)
                {
                    Log.error($"The layout of {_waiting[i].sceneObject.path} never comes to rest");
                    break;
                }
                _waiting[i].isLayoutWaiting = false;
                arrange(_waiting[i]);
            }
        }
        finally
        {
            foreach (var left in _waiting)
                left.isLayoutWaiting = false;
            _waiting.Clear();
            _isDirty = false;
            _isSettling = false;
        }
    }

    private void arrange(Transform top)
    {
        if (!top.sceneObject.isActive)
            return;
        _arranged = top;
        for (var axis = 0; axis < 2; axis++)
        {
            pass++;
            arrange(top, axis);
        }
        _arranged = null;
    }

    private static void arrange(Transform element, int axis)
    {
        if (element.layoutControllers == 0 || !element.sceneObject.isActive)
            return;
        var components = element.sceneObject.components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is ILayoutController controller and not LayoutGroup && components[i].enabled)
                controller.arrange(axis);
        for (var i = 0; i < components.Count; i++)
            if (components[i] is LayoutGroup { enabled: true } group)
                ((ILayoutController)group).arrange(axis);
        for (var i = 0; i < element.childCount; i++)
            arrange(element.child(i), axis);
    }

    private void wait(Transform top)
    {
        _isDirty = true;
        if (top.isLayoutWaiting)
            return;
        top.isLayoutWaiting = true;
        _waiting.Add(top);
    }

    /// <summary>Elements that stretch with a resized one change too; the groups among them must look again.</summary>
    private void spread(Transform element)
    {
        if (element.layoutControllers > 0 && element != _arranged && !(_isSettling && element.parent is { layoutControllers: > 0 }))
            wait(topOf(element));
        for (var i = 0; i < element.childCount; i++)
        {
            var child = element.child(i);
            if (child.isRect && (child.layoutControllers > 0 || child.anchorMin != child.anchorMax))
                spread(child);
        }
    }

    private static Transform topOf(Transform element)
    {
        var top = element;
        while (top.parent is { layoutControllers: > 0 } parent)
            top = parent;
        return top;
    }
}
