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
