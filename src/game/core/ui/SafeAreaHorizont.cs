using System.Numerics;

namespace Velmora.Game.Core.Ui;

/// <summary>Keeps a panel at the left or right edge clear of what covers the screen there.</summary>
public class SafeAreaHorizont : Component
{
    [Field] private Canvas? _parentCanvasScaler;

    private bool _inited;
    private Rect _safeArea;
    private Vector2 _initialAnchorPosition;

    /// <summary>Which edge the panel belongs to.</summary>
    public bool isLeftSide { get; private set; }

    /// <summary>Finds the panel's side now instead of at its creation.</summary>
    public void forceInit()
    {
        if (_inited)
            return;
        _inited = true;
        _parentCanvasScaler ??= sceneObject.getInParent<Canvas>();
        _initialAnchorPosition = transform.anchoredPosition;
        var screenX = _parentCanvasScaler?.camera?.worldToScreen(new Vector2(transform.position.X, transform.position.Y)).X;
        isLeftSide = screenX < Screen.width / 2;
        onSideFound(screenX);
        apply();
    }

    /// <summary>How far the panel moves inwards on a screen of which something is covered.</summary>
    protected virtual float distanceFor(float indent) => indent;

    /// <param name="screenX">Where the panel is on the screen; null without a camera.</param>
    protected virtual void onSideFound(float? screenX)
    {
    }

    protected override void onCreated() => forceInit();

    protected override void onEnabled()
    {
        Screen.onResized += apply;
        if (_safeArea != Screen.safeArea)
            apply();
    }

    protected override void onDisabled() => Screen.onResized -= apply;

    private void apply()
    {
        _safeArea = Screen.safeArea;
        var distance = CanvasHelper.isSafeAreaActive()
            ? distanceFor(CanvasHelper.GetSafeAreaIndent_X(_parentCanvasScaler?.match ?? 0, isLeftSide))
            : 0;
        transform.anchoredPosition = transform.anchoredPosition with { X = _initialAnchorPosition.X + (isLeftSide ? distance : -distance) };
    }
}
