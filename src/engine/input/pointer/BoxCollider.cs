using System.Numerics;

namespace Velmora.Engine;

/// <summary>Makes an object in the world touchable within a box. Where no size is set, the box is that of the object's picture.</summary>
public sealed class BoxCollider : Drawable
{
    private Drawable? _picture;

    /// <summary>Makes a collider that takes touches.</summary>
    public BoxCollider() => takesTouches = true;

    /// <summary>The middle of the box, in own coordinates; counts only with a size.</summary>
    [Field] public Vector2 offset { get; set; }

    /// <summary>Width and height of the box; null takes those of the object's picture.</summary>
    [Field] public Vector2? size { get; set; }

    /// <inheritdoc/>
    public override Rect localBounds
    {
        get
        {
            if (size is not { } own)
                return picture?.localBounds ?? default;
            var min = offset - own / 2;
            return new Rect(min.X, min.Y, own.X, own.Y);
        }
    }

    // A press must reach what the player sees on top.
    internal override Drawable sortedLike => picture ?? this;

    /// <summary>Finds the active colliders around a point of the world, whatever covers them.</summary>
    public static void findAt(Vector2 worldPoint, List<BoxCollider> found)
    {
        found.Clear();
        foreach (var component in World.current.index.of(typeof(BoxCollider)))
            if (component.isActiveAndEnabled && ((BoxCollider)component).isPointInside(worldPoint))
                found.Add((BoxCollider)component);
    }

    /// <inheritdoc/>
    protected internal override void draw(Painter painter) { }

    /// <inheritdoc/>
    protected internal override void onEnabled() => PointerRouter.start();

    private Drawable? picture
    {
        get
        {
            if (_picture is not { isDestroyed: false })
            {
                _picture = null;
                var components = sceneObject.components;
                for (var i = 0; i < components.Count && _picture == null; i++)
                    if (components[i] is Drawable drawable and not BoxCollider)
                        _picture = drawable;
            }
            return _picture;
        }
    }
}
