using System.Numerics;

namespace Velmora.Game.Rooms.Scene.Cameras;

/// <summary>Says how things lie to the camera, sideways.</summary>
public sealed class CameraCalculationComponent : Component
{
    /// <summary>The size of its view, in units of the world.</summary>
    public Vector2 cameraSize => get<Camera>()!.worldRect.size;

    /// <summary>Whether an object would be wholly in view with its middle at a position.</summary>
    public bool isObjectVisible(Vector2 position, SceneObject obj)
    {
        var parts = obj.get<SpriteRenderer>() is { sprite: not null } picture
            ? [picture]
            : obj.getAllInChildren<Drawable>(includeInactive: true);
        var width = parts.Count == 0 ? 0 : parts.Max(part => part.worldBounds.max.X) - parts.Min(part => part.worldBounds.min.X);
        return getDistanceToObjectCenter(position) + width / 2 <= cameraSize.X / 2;
    }

    public float getDistanceToObjectCenter(Vector2 position) => Math.Abs(transform.position.X - position.X);
}
