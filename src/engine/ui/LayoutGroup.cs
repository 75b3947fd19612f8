using System.Numerics;

namespace Velmora.Engine;

/// <summary>Arranges the active children of its object.</summary>
public abstract class LayoutGroup : LayoutController, ILayoutElement
{
    private Padding _padding;
    private Alignment _childAlignment;
    private readonly List<Transform> _arranged = [];
    private readonly LayoutSize[] _sizes = new LayoutSize[2];
    private readonly int[] _measuredIn = [-1, -1];

    /// <summary>Free space inside the edges.</summary>
    [Field] public Padding padding { get => _padding; set => set(ref _padding, value); }

    /// <summary>Where the children stand when there is space left.</summary>
    [Field] public Alignment childAlignment { get => _childAlignment; set => set(ref _childAlignment, value); }

    /// <inheritdoc/>
    public LayoutSize measure(int axis)
    {
        var pass = World.current.layout.pass;
        if (_measuredIn[axis] != pass)
        {
            collect();
            _sizes[axis] = measure(_arranged, axis);
            _measuredIn[axis] = pass;
        }
        return _sizes[axis];
    }

    /// <inheritdoc/>
    protected override void arrange(int axis)
    {
        measure(axis);
        collect();
        arrange(_arranged, axis, transform.currentRect.size);
    }

    /// <summary>The size that these children and the padding need.</summary>
    protected abstract LayoutSize measure(List<Transform> children, int axis);

    /// <summary>Gives the children their places within the group's size.</summary>
    protected abstract void arrange(List<Transform> children, int axis, Vector2 size);

    /// <summary>Puts a child's left or upper edge at a distance from the group's, and gives it a size unless that is negative.</summary>
    protected static void place(Transform child, int axis, float distance, float size)
    {
        var anchor = axis == 0 ? 0f : 1f;
        Vector2 min = child.anchorMin, max = child.anchorMax;
        var ownSize = size < 0 ? child.currentRect.size[axis] : size;
        min[axis] = max[axis] = anchor;
        child.anchorMin = min;
        child.anchorMax = max;
        var delta = child.sizeDelta;
        delta[axis] = ownSize;
        child.sizeDelta = delta;
        var place = child.anchoredPosition;
        place[axis] = axis == 0 ? distance + ownSize * child.pivot.X : -distance - ownSize * (1 - child.pivot.Y);
        child.anchoredPosition = place;
    }

    private void collect()
    {
        _arranged.Clear();
        for (var i = 0; i < transform.childCount; i++)
        {
            var child = transform.child(i);
            if (child.isRect && child.sceneObject.activeSelf
                && child.sceneObject.get<LayoutElement>() is not { ignoreLayout: true, enabled: true })
                _arranged.Add(child);
        }
    }
}
