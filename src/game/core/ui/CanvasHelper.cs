using Velmora.Game.Core.Constants;

namespace Velmora.Game.Core.Ui;

/// <summary>Fits the child "SafeArea" of a canvas into the uncovered part of the screen, and tells when the screen changes.</summary>
public sealed class CanvasHelper : Component
{
    public static event Action onResolutionChange
    {
        add => Screen.onResized += value;
        remove => Screen.onResized -= value;
    }

    public static bool isLandscape => Screen.width > Screen.height;

    /// <summary>Whether a part of the screen is covered.</summary>
    public static bool isSafeAreaActive() => Screen.safeArea.width < Screen.width || Screen.safeArea.height < Screen.height;

    /// <summary>What is covered at the left or the right edge, in the units of a canvas with that match.</summary>
    public static float GetSafeAreaIndent_X(float match, bool leftSide)
    {
        var pixels = leftSide ? Screen.safeArea.min.X : Screen.width - Screen.safeArea.max.X;
        var scale = MathF.Pow(Screen.width / ApplicationConstants.INITIAL_SCREEN_WIDTH, 1 - match)
            * MathF.Pow(Screen.height / ApplicationConstants.INITIAL_SCREEN_HEIGHT, match);
        return pixels / scale;
    }

    protected override void onEnabled()
    {
        Screen.onResized += apply;
        apply();
    }

    protected override void onDisabled() => Screen.onResized -= apply;

    private void apply()
    {
        if (sceneObject.child("SafeArea")?.transform is not { isRect: true } area)
            return;
        area.anchorMin = Screen.safeArea.min / Screen.size;
        area.anchorMax = Screen.safeArea.max / Screen.size;
    }
}
