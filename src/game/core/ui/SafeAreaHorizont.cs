using System.Numerics;

namespace Velmora.Game.Core.Ui;

/// <summary>Keeps a panel at the left or right edge clear of what covers the screen there.</summary>
public class SafeAreaHorizont : Component
{
    [Field] private Canvas? _parentCanvasScaler;

    private bool _inited;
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
        isLeftSide = _parentCanvasScaler?.camera is { } camera
            && camera.worldToScreen(new Vector2(transform.position.X, transform.position.Y)).X < Screen.width / 2;
        apply();
    }

    /// <summary>How far the panel moves inwards.</summary>
    protected virtual float distanceFor(float indent) => indent;

    protected override void onCreated() => forceInit();

    protected override void onEnabled() => Screen.onResized += apply;

    protected override void onDisabled() => Screen.onResized -= apply;

    private void apply()
    {
        var indent = SafeArea.GetSafeAreaIndent_X(_parentCanvasScaler?.match ?? 0, isLeftSide);
        var distance = distanceFor(indent);
        transform.anchoredPosition = transform.anchoredPosition with { X = _initialAnchorPosition.X + (isLeftSide ? distance : -distance) };
    }
}
