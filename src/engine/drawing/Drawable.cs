using System.Numerics;

namespace Velmora.Engine;

/// <summary>Something that cameras draw. All drawables of the world stand in one order: sorting layer, order, place in the tree.</summary>
public abstract class Drawable : Component
{
    /// <summary>Tints it; the alpha fades it.</summary>
    [Field] public Color color { get; set; } = Color.white;

    /// <summary>Its sorting layer. Null takes that of the canvas around it and counts the order from the canvas's.</summary>
    [Field] public SortingLayer? sortingLayer { get; set; }

    /// <summary>Its order within the layer; higher ones are drawn in front.</summary>
    [Field] public int sortingOrder { get; set; }

    /// <summary>A shader for special looks, or null.</summary>
    [Field] public Material? material { get; set; }

    /// <summary>Whether sprite masks hide parts of it.</summary>
    [Field] public MaskInteraction maskInteraction { get; set; }

    /// <summary>Whether presses stop here.</summary>
    [Field] public bool takesTouches { get; set; }

    /// <summary>Whether it and what comes after it hide all that was drawn before, so that nobody misses a picture there.</summary>
    [Field] public bool hidesOthers { get; set; }

    /// <summary>The layer on which it really stands, once its canvas has had its say.</summary>
    internal SortingLayer sortedLayer { get; set; }

    /// <summary>The order in which it really stands.</summary>
    internal int sortedOrder { get; set; }

    /// <summary>Whose layer and order count for it.</summary>
    internal virtual Drawable sortedLike => this;

    /// <summary>What it shows, or will: read by who brings it before it is seen.</summary>
    internal virtual IEnumerable<Sprite?> pictures => [];

    /// <summary>The frame in which drawing it last failed, or 0.</summary>
    internal long failedAt { get; set; }

    /// <summary>What it covers, in own coordinates.</summary>
    public abstract Rect localBounds { get; }

    /// <summary>The upright rectangle that holds it in the world; right for objects that are switched off, too.</summary>
    public virtual Rect worldBounds => localBounds.movedBy(transform.worldMatrix);

    /// <summary>Whether a point of the world lies on what it shows. Without an override, on its rectangle.</summary>
    public virtual bool isPointInside(Vector2 worldPoint) =>
        Matrix3x2.Invert(transform.worldMatrix, out var inverse) && localBounds.contains(Vector2.Transform(worldPoint, inverse));

    /// <summary>Draws it in own coordinates. Called only while it is active, enabled and seen.</summary>
    protected internal abstract void draw(Painter painter);
}
