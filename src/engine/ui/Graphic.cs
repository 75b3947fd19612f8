using System.Numerics;

namespace Velmora.Engine;

/// <summary>Something drawn into the rectangle of an interface element.</summary>
public abstract class Graphic : Drawable, ILayoutElement
{
    /// <inheritdoc/>
    public override Rect localBounds => transform.rect;

    /// <summary>The tint that a control lays over it while it is pressed or can't be used.</summary>
    internal Color stateTint { get; set; } = Color.white;

    /// <summary>The size at which it looks as it was drawn.</summary>
    public abstract Vector2 nativeSize { get; }

    /// <summary>Gives the element the size at which it looks as it was drawn.</summary>
    public void setNativeSize()
    {
        transform.setSize(0, nativeSize.X);
        transform.setSize(1, nativeSize.Y);
    }

    /// <inheritdoc/>
    public virtual LayoutSize measure(int axis) => LayoutSize.prefer(nativeSize[axis]);

    /// <summary>Tells groups and fitters that it wants another size.</summary>
    protected void sizeChanged()
    {
        if (sceneObject != null! && isActiveAndEnabled)
            World.current.layout.changed(transform);
    }

    /// <summary>The largest rectangle of a proportion in the middle of another.</summary>
    protected static Rect fitInside(Rect space, Vector2 size)
    {
        if (size.X <= 0 || size.Y <= 0)
            return space;
        var scale = Math.Min(space.width / size.X, space.height / size.Y);
        var fitted = size * scale;
        var min = space.center - fitted / 2;
        return new Rect(min.X, min.Y, fitted.X, fitted.Y);
    }
}
