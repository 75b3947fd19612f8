/*
 * Sizes its object so that width and height keep a given ratio. arrange is called with an axis, 0
 * for width and 1 for height, and either derives one side from the other or lets fitParent fit the
 * object into or around its parent.
 */
using System.Numerics;

namespace Velmora.Engine;

/// <summary>Keeps the proportion of its object's width to its height.</summary>
public sealed class AspectFitter : LayoutController
{
    private AspectFit _mode;
    private float _ratio = 1;

    /// <summary>What follows what.</summary>
    [Field] public AspectFit mode { get => _mode; set => set(ref _mode, value); }

    /// <summary>Width divided by height.</summary>
    [Field] public float ratio { get => _ratio; set => set(ref _ratio, value); }

    /// <inheritdoc/>
    protected override void arrange(int axis)
    {
        // Also keeps the divisions below from a zero ratio.
        if (_ratio <= 0)
            return;
        var own = transform.currentRect.size;
        switch (_mode)
        {
            case AspectFit.WidthDecides when axis == 1:
                transform.setSize(1, own.X / _ratio);
                break;
            case AspectFit.HeightDecides when axis == 0:
                transform.setSize(0, own.Y * _ratio);
                break;
            case AspectFit.InsideParent or AspectFit.AroundParent:
                fitParent();
                break;
        }
    }

    private void fitParent()
    {
        if (transform.parent is not { isRect: true } parent)
            return;
        var space = parent.currentRect.size;
        var isWider = space.X > space.Y * _ratio;
        // For a parent of 200 by 100 and ratio 1, inside gives 100 by 100 and around gives 200 by
        // 200.
        var size = isWider == (_mode == AspectFit.InsideParent)
            ? new Vector2(space.Y * _ratio, space.Y)
            : new Vector2(space.X, space.X / _ratio);
        transform.anchorMin = Vector2.Zero;
        transform.anchorMax = Vector2.One;
        transform.anchoredPosition = Vector2.Zero;
        // With the anchors on the parent's corners, the size counts as a difference to the
        // parent's: 100 - 200 = -100.
        transform.sizeDelta = size - space;
    }
}
