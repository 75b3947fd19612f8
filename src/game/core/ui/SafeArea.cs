namespace Velmora.Game.Core.Ui;

/// <summary>How far the edges of the screen are from the part that nothing covers, in canvas units.</summary>
public static class SafeArea
{
    private const float WIDTH = 1440;
    private const float HEIGHT = 1080;

    /// <summary>Whether a part of the screen is covered.</summary>
    public static bool isSafeAreaActive() => Screen.safeArea.width < Screen.width || Screen.safeArea.height < Screen.height;

    /// <summary>The covered part at the left or the right edge, for a canvas with that match.</summary>
    public static float GetSafeAreaIndent_X(float match, bool leftSide) => indentFor(Screen.size, Screen.safeArea, match, leftSide);

    /// <summary>The same for any screen.</summary>
    public static float indentFor(System.Numerics.Vector2 screen, Rect safeArea, float match, bool leftSide)
    {
        var pixels = leftSide ? safeArea.min.X : screen.X - safeArea.max.X;
        return pixels / (MathF.Pow(screen.X / WIDTH, 1 - match) * MathF.Pow(screen.Y / HEIGHT, match));
    }
}
