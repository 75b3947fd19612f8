using System.Numerics;

namespace Velmora.Game.Core.Ui;

/// <summary>Whether interface elements lie over a point, so that the scene behind them leaves its touches alone.</summary>
public static class UIUtils
{
    public static bool IsOverlapWorldPoint(Vector2 worldPosition, Camera camera) =>
        IsOverlapScreenPoint(camera.worldToScreen(worldPosition));

    public static bool IsOverlapScreenPoint(Vector2 screenPosition) => Pointer.isOverInterface(screenPosition);
}
