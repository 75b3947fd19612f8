using System.Numerics;

namespace Velmora.Engine;

/// <summary>Looks at a part of the world and draws it. Cameras draw by depth, each the layers that it is told to.</summary>
public sealed class Camera : Component
{
    private float _orthographicSize = 5;
    private Rect _viewport = new(0, 0, 1, 1);

    /// <summary>Half the height that it sees, in world units.</summary>
    [Field]
    public float orthographicSize
    {
        get => _orthographicSize;
        set
        {
            _orthographicSize = value;
            World.current.layout.rootsMoved();
        }
    }

    /// <summary>Cameras with a higher depth draw later, in front.</summary>
    [Field] public float depth { get; set; }

    /// <summary>One bit for each object layer that it draws.</summary>
    [Field] public uint cullingMask { get; set; } = uint.MaxValue;

    /// <summary>Fills its picture first; null keeps what lower cameras drew.</summary>
    [Field] public Color? backgroundColor { get; set; }

    /// <summary>Only a mark: everything is drawn without perspective.</summary>
    [Field] public bool isPerspective { get; set; }

    /// <summary>The part of the screen that it fills, 0 to 1 from the lower left.</summary>
    [Field]
    public Rect viewport
    {
        get => _viewport;
        set
        {
            _viewport = value;
            World.current.layout.rootsMoved();
        }
    }

    /// <summary>The part of the screen that it fills, in pixels from the lower left.</summary>
    public Rect pixelRect =>
        new(viewport.x * Screen.width, viewport.y * Screen.height, viewport.width * Screen.width, viewport.height * Screen.height);

    /// <summary>Width by height of what it sees.</summary>
    public float aspect => pixelRect.width / pixelRect.height;

    /// <summary>What it sees of the world, when it is not turned.</summary>
    public Rect worldRect
    {
        get
        {
            Vector2 size = new(orthographicSize * 2 * aspect, orthographicSize * 2),
                center = new(transform.position.X, transform.position.Y);
            return new Rect(center.X - size.X / 2, center.Y - size.Y / 2, size.X, size.Y);
        }
    }

    /// <summary>The first active camera tagged "MainCamera", else the active one of the lowest depth; null without any.</summary>
    public static Camera? main
    {
        get
        {
            Camera? lowest = null;
            foreach (var component in World.current.index.of(typeof(Camera)))
            {
                var camera = (Camera)component;
                if (!camera.isActiveAndEnabled)
                    continue;
                if (camera.sceneObject.tag == "MainCamera")
                    return camera;
                if (lowest == null || camera.depth < lowest.depth)
                    lowest = camera;
            }
            return lowest;
        }
    }

    /// <summary>From a point of the screen, in pixels from the lower left, to the world.</summary>
    public Vector2 screenToWorld(Vector2 point)
    {
        var area = pixelRect;
        var seen = (point - area.center) * (orthographicSize * 2 / area.height);
        return Vector2.Transform(seen, place);
    }

    /// <summary>From a point of the world to the screen, in pixels from the lower left.</summary>
    public Vector2 worldToScreen(Vector2 point)
    {
        var area = pixelRect;
        Matrix3x2.Invert(place, out var toCamera);
        return Vector2.Transform(point, toCamera) * (area.height / (orthographicSize * 2)) + area.center;
    }

    /// <summary>
    /// Draws what it sees, as the world stands, into a new picture; transparent
    /// where nothing is, unless it has a background colour.
    /// </summary>
    public Texture render(int width, int height)
    {
        var target = new Texture(width, height, name);
        render(target);
        // Such pictures are mostly kept, saved or cut up: for each frame there is the other way.
        Drawing.current.pictures.release(target.source);
        return target;
    }

    /// <summary>
    /// Draws what it sees into an existing picture, cheaply enough for each frame. Works for cameras that are switched off, too.
    /// </summary>
    public void render(Texture target) => Drawing.current.drawInto(this, target);

    /// <inheritdoc/>
    protected internal override void onEnabled()
    {
        transform.carriesCamera = true;
        World.current.layout.rootsMoved();
    }

    /// <inheritdoc/>
    protected internal override void onDisabled() => World.current.layout.rootsMoved();

    /// <summary>
    /// From the world to pixels, y down, of an area that is given in pixels from the lower left of a target of that height.
    /// </summary>
    internal Matrix3x2 toPixels(Rect area, float targetHeight)
    {
        Matrix3x2.Invert(place, out var toCamera);
        var scale = area.height / (orthographicSize * 2);
        return toCamera * new Matrix3x2(scale, 0, 0, -scale, area.center.X, targetHeight - area.center.Y);
    }

    internal bool sees(SceneObject thing) => (cullingMask >> thing.layer & 1) != 0;

    // Scale would zoom, which only the size may do.
    private Matrix3x2 place
    {
        get
        {
            var matrix = transform.worldMatrix;
            return Matrix3x2.CreateRotation(MathF.Atan2(matrix.M12, matrix.M11)) * Matrix3x2.CreateTranslation(matrix.M31, matrix.M32);
        }
    }
}
