namespace Velmora.Engine;

/// <summary>Makes its object as large as its own contents want.</summary>
public sealed class SizeFitter : LayoutController
{
    private SizeFit _horizontal;
    private SizeFit _vertical;

    /// <summary>What becomes of the width.</summary>
    [Field] public SizeFit horizontal { get => _horizontal; set => set(ref _horizontal, value); }

    /// <summary>What becomes of the height.</summary>
    [Field] public SizeFit vertical { get => _vertical; set => set(ref _vertical, value); }

    /// <inheritdoc/>
    protected override void arrange(int axis)
    {
        var fit = axis == 0 ? _horizontal : _vertical;
        if (fit == SizeFit.None)
            return;
        var wish = Layout.measure(transform, axis);
        transform.setSize(axis, Math.Max(0, fit == SizeFit.Min ? wish.min : Math.Max(wish.min, wish.preferred)));
    }
}
