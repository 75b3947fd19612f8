using System.Numerics;

namespace Velmora.Game.Rooms.Scene.Cameras;

/// <summary>The room and the interface have a camera each. This finds the points of both that meet on the screen.</summary>
public static class RoomView
{
    /// <summary>The camera of the room; null while a level is played.</summary>
    public static Camera? camera => World.current.find<CameraActions>()?.get<Camera>();

    public static Vector3 toRoom(Vector3 point) => new(convert(point, Camera.main, camera), 0);

    public static Vector2 toInterface(Vector3 point) => convert(point, camera, Camera.main);

    private static Vector2 convert(Vector3 point, Camera? from, Camera? to) =>
        from == null || to == null ? point.AsVector2() : to.screenToWorld(from.worldToScreen(point.AsVector2()));
}
