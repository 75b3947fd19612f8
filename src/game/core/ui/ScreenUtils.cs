namespace Velmora.Game.Core.Ui;

/// <summary>The shape of the screen at the moment of the call.</summary>
public static class ScreenUtils
{
    public const float COMMON_TABLET_ASPECT_RATIO = 1.6f;

    public static bool isAspectRatio4x3() => MathF.Abs(getAspectRatioValue() * 3 - 4) < 0.01f;

    public static bool isAspectRatio5x4() => MathF.Abs(getAspectRatioValue() * 4 - 5) < 0.01f;

    public static AspectRatio getAspectRatio() =>
        getAspectRatioValue() <= COMMON_TABLET_ASPECT_RATIO ? AspectRatio.SQUARE : AspectRatio.WIDE;

    public static float getAspectRatioValue() => Screen.size.X / Screen.size.Y;
}
