namespace Velmora.Engine;

/// <summary>Shows what lies below its object only within its own rectangle; touches end there too.</summary>
public sealed class RectMask : DrawScope
{
    /// <summary>How far the edges move inwards; negative numbers let things stick out.</summary>
    [Field] public Padding padding { get; set; }

    /// <inheritdoc/>
    protected internal override void enter(ref DrawContext context)
    {
        var full = transform.rect;
        context.clip(transform,
            new Rect(full.x + padding.left, full.y + padding.bottom, full.width - padding.sum(0), full.height - padding.sum(1)));
    }
}
