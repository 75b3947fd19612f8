using System.Numerics;

namespace Velmora.Game.Rooms.Scene.Items;

/// <inheritdoc cref="IBlueprintAnimationController"/>
public sealed class BlueprintAnimationController : IBlueprintAnimationController
{
    private readonly SceneObject _blueprintMaskObj;
    private readonly SceneObject _rollPaper;
    private readonly Rect _blueprintBounds;
    private readonly float _initialScale;
    private Tween _currentTween;
    private bool _isRevealing;

    public BlueprintAnimationController(SceneObject blueprintHolder, SceneObject blueprintMaskObj, Rect blueprintBounds)
    {
        (_blueprintMaskObj, _blueprintBounds, _initialScale) = (blueprintMaskObj, blueprintBounds, blueprintMaskObj.transform.localScale.X);
        _rollPaper = Resources.load<SceneObject>("Prefabs/RoomScene/UI/rollPaper")!.copy(blueprintHolder.transform);
        _rollPaper.name = "rollPaper";
        _rollPaper.setActive(false);
        _rollPaper.transform.position = new Vector3(blueprintBounds.min.X, blueprintBounds.center.Y, 0);
    }

    public float duration { get; set; } = 1;

    public void showBlueprintAnimation(Action? onComplete)
    {
        _currentTween.kill();
        _isRevealing = true;
        roll(0, 1, onComplete);
    }

    public void hideBlueprintAnimation(Action? onComplete)
    {
        if (_isRevealing)
            _currentTween.complete();
        _currentTween.kill();
        _isRevealing = false;
        roll(1, 0, () =>
        {
            _blueprintMaskObj.setActive(false);
            _blueprintMaskObj.transform.localScale = _blueprintMaskObj.transform.localScale with { X = _initialScale };
            onComplete?.Invoke();
        });
    }

    private void roll(float from, float to, Action? onComplete)
    {
        _blueprintMaskObj.setActive(true);
        _rollPaper.setActive(true);
        unroll(from);
        _currentTween = Tween.value(from, to, duration, unroll).on(_blueprintMaskObj.transform).ease(Ease.Linear).onComplete(() =>
        {
            _rollPaper.setActive(false);
            onComplete?.Invoke();
        });
    }

    /// <summary>The paper lies open from its left edge to the roll.</summary>
    private void unroll(float share)
    {
        var (mask, open) = (_blueprintMaskObj.transform, _blueprintBounds.width * share);
        mask.localScale = mask.localScale with { X = _initialScale * share };
        mask.position = new Vector3(_blueprintBounds.x + open / 2, _blueprintBounds.center.Y, 0);
        _rollPaper.transform.position = new Vector3(_blueprintBounds.x + open, _blueprintBounds.center.Y, 0);
    }
}
