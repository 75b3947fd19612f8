namespace Velmora.Engine;

/// <summary>Draws its object and everything below as one thing: what is inside sorts only among itself.</summary>
public sealed class SortingGroup : DrawScope
{
    /// <summary>The layer of the whole group. Null takes that of the canvas around it.</summary>
    [Field] public SortingLayer? sortingLayer { get; set; }

    /// <summary>The order of the whole group.</summary>
    [Field] public int sortingOrder { get; set; }

    /// <inheritdoc/>
    protected internal override void enter(ref DrawContext context)
    {
        if (sortingLayer is { } layer)
            context.beginGroup(layer, sortingOrder);
        else
            context.beginGroup(context.sortingLayer, context.sortingOrder + sortingOrder);
    }
}
