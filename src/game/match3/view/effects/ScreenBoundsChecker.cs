using System.Numerics;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>Knows what a camera brings onto the screen.</summary>
public static class ScreenBoundsChecker
{
    /// <summary>Whether a place of the world lies on the screen, its edge included.</summary>
    public static bool IsWorldPointInScreenBounds(Vector3 worldPoint, Camera camera)
    {
        var place = camera.worldToScreen(new Vector2(worldPoint.X, worldPoint.Y));
        return place.X >= 0 && place.X <= Screen.width && place.Y >= 0 && place.Y <= Screen.height;
    }
}
