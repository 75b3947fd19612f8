/*
 * Works out how much space a row or column of children wants, then gives each child its place, one
 * axis at a time. The base class collects the children, has them measured, keeps that result for
 * the layout pass and then calls arrange. Along the main axis wishes add up and space is shared
 * out; across it the largest wish counts and each child is fitted alone. Both steps read a child
 * through sizeOf, so totals and handed-out room follow the same rules.
 */
using System.Numerics;

namespace Velmora.Engine;

/// <summary>Lines its children up in a row or a column.</summary>
public abstract class LineGroup : LayoutGroup
{
    private float _spacing;
    private bool _controlWidth;
    private bool _controlHeight;
    private bool _expandWidth;
    private bool _expandHeight;
    private bool _isReversed;

    /// <summary>Free space between two children.</summary>
    [Field] public float spacing { get => _spacing; set => set(ref _spacing, value); }

    /// <summary>Whether children get the width they want instead of keeping their own.</summary>
    [Field] public bool controlWidth { get => _controlWidth; set => set(ref _controlWidth, value); }

    /// <summary>Whether children get the height they want instead of keeping their own.</summary>
    [Field] public bool controlHeight { get => _controlHeight; set => set(ref _controlHeight, value); }

    /// <summary>Whether the children share the width that is left over.</summary>
    [Field] public bool expandWidth { get => _expandWidth; set => set(ref _expandWidth, value); }

    /// <summary>Whether the children share the height that is left over.</summary>
    [Field] public bool expandHeight { get => _expandHeight; set => set(ref _expandHeight, value); }

    /// <summary>Whether the last child comes first.</summary>
    [Field] public bool isReversed { get => _isReversed; set => set(ref _isReversed, value); }

    /// <summary>Along which axis the children follow each other: 0 across, 1 down.</summary>
    protected abstract int mainAxis { get; }

    /// <inheritdoc/>
    protected override LayoutSize measure(List<Transform> children, int axis)
    {
        float min = 0, preferred = 0, flexible = 0;
        foreach (var child in children)
        {
            var size = sizeOf(child, axis);
            if (axis == mainAxis)
            {
                min += size.min + _spacing;
                preferred += size.preferred + _spacing;
                flexible += size.flexible;
            }
            else
            {
                min = Math.Max(min, size.min);
                preferred = Math.Max(preferred, size.preferred);
                flexible = Math.Max(flexible, size.flexible);
            }
        }
        // Each child added one spacing, so the one after the last is taken back: three children of
        // 50 with spacing 10 and no padding want 180 - 10 = 170. An empty group has none to take
        // back.
        var around = padding.sum(axis) - (axis == mainAxis && children.Count > 0 ? _spacing : 0);
        return new LayoutSize(min + around, Math.Max(min, preferred) + around, flexible);
    }

    /// <inheritdoc/>
    protected override void arrange(List<Transform> children, int axis, Vector2 size)
    {
        if (axis == mainAxis)
            arrangeAlong(children, axis, size[axis]);
        else
            arrangeAcross(children, axis, size[axis]);
    }

    private void arrangeAlong(List<Transform> children, int axis, float space)
    {
        var total = measure(axis);
        var at = padding.start(axis);
        var spare = space - total.preferred;
        var stretch = 0f;
        // Flexible children use up the spare space, so alignment shifts the line only where no
        // child is flexible.
        if (spare > 0 && total.flexible > 0)
            stretch = spare / total.flexible;
        else if (spare > 0)
            at += spare * childAlignment.share()[axis];
        // Where space is short, children shrink evenly from preferred towards minimum: two with
        // minimum 20 and preferred 80 in 100 units get (100 - 40) / (160 - 40) = 0.5, so 50 each.
        // Below the total minimum this stays 0 and the line runs over the edge. Equal totals would
        // divide by zero, hence the 1.
        var share = total.preferred > total.min ? Math.Clamp((space - total.min) / (total.preferred - total.min), 0, 1) : 1;
        for (var i = 0; i < children.Count; i++)
        {
            var child = children[_isReversed ? children.Count - 1 - i : i];
            var wish = sizeOf(child, axis);
            var room = wish.min + (wish.preferred - wish.min) * share + wish.flexible * stretch;
            fill(child, axis, at, room);
            at += room + _spacing;
        }
    }

    private void arrangeAcross(List<Transform> children, int axis, float space)
    {
        var inner = space - padding.sum(axis);
        foreach (var child in children)
        {
            var wish = sizeOf(child, axis);
            // The upper bound is raised to the minimum because Math.Clamp throws when its bounds
            // cross.
            var room = Math.Clamp(inner, wish.min, Math.Max(wish.min, wish.flexible > 0 ? space : wish.preferred));
            fill(child, axis, padding.start(axis) + (inner - room) * childAlignment.share()[axis], room);
        }
    }

    /// <summary>
    /// A child whose size is not controlled keeps it, which the -1 tells place, and is aligned
    /// within its room instead.
    /// </summary>
    private void fill(Transform child, int axis, float at, float room)
    {
        if (controls(axis))
            place(child, axis, at, room);
        else
            place(child, axis, at + (room - child.currentRect.size[axis]) * childAlignment.share()[axis], -1);
    }

    /// <summary>
    /// Negative wishes, meaning no opinion, become 0 so that they cannot reduce the sums. An
    /// uncontrolled child reports its current size as both minimum and preferred, so it is never
    /// planned smaller.
    /// </summary>
    private LayoutSize sizeOf(Transform child, int axis)
    {
        LayoutSize size;
        if (controls(axis))
        {
            var wish = Layout.measure(child, axis);
            var min = Math.Max(wish.min, 0);
            size = new LayoutSize(min, Math.Max(wish.preferred, min), Math.Max(wish.flexible, 0));
        }
        else
        {
            var own = child.currentRect.size[axis];
            size = new LayoutSize(own, own, 0);
        }
        // Expanding gives a weight of at least 1; a child with flexible 3 still gets three times
        // the share of one without a wish.
        return (axis == 0 ? _expandWidth : _expandHeight) ? size with { flexible = Math.Max(size.flexible, 1) } : size;
    }

    private bool controls(int axis) => axis == 0 ? _controlWidth : _controlHeight;
}
