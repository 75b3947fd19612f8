using System.Numerics;

namespace Velmora.Spare.Core;

/// <summary>
/// Whether interface elements lie over a point, so that the scene behind them leaves its touches alone. Nothing asks it
/// today: presses go to the topmost thing anyway.
/// </summary>
public static class UIUtils
{
    public static bool IsOverlapWorldPoint(Vector2 worldPosition, Camera camera) =>
        Pointer.isOverInterface(camera.worldToScreen(worldPosition));

    public static bool IsOverlapScreenPoint(Vector2 screenPosition, Camera camera) =>
        IsOverlapWorldPoint(camera.screenToWorld(screenPosition), camera);
}
