using System.Numerics;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Framework.Screens;

/// <summary>Lets a won star drop from its start, arc across the popup and land on the player's row.</summary>
public sealed class BindEventFlyItemAnimation : BindView
{
    private const float kPauseBeforeAnimationStart = 0.1f;
    private const float kStartMoveDownDuration = 0.3f;
    private const float kStartMoveDownXOffset = 0;
    private const float kStartMoveDownYOffset = -0.25f;
    private const float kScale = 0.8f;
    private const float kFlyingDuration = 1;
    private const float kMidPointOffsetX = 3.5f;
    private const float kMidPointOffsetY = 0.2f;
    private const float kRotationEndValue = -360;

    [Field] private string _animateKey = "";
    [Field] private Transform _flyItemRectTransform = null!;
    [Field] private Transform _startPosition = null!;

    private SceneEvent<FlyAnimationData>? _animateEvent;

    public override void init()
    {
        letGo();
        follow<SceneEvent<FlyAnimationData>>(_animateKey, next =>
        {
            _animateEvent?.remove(animate);
            (_animateEvent = next).add(animate);
        });
    }

    public void animate(FlyAnimationData data)
    {
        if (isActiveAndEnabled)
            run(fly(_flyItemRectTransform, data));
    }

    // A popup that closes in mid-flight must not open with a star hanging in the air.
    protected override void onEnabled()
    {
        Tween.killAll(_flyItemRectTransform);
        _flyItemRectTransform.sceneObject.setActive(false);
    }

    protected override void onDestroyed()
    {
        _animateEvent?.remove(animate);
        base.onDestroyed();
    }

    private IEnumerator<Wait> fly(Transform item, FlyAnimationData data)
    {
        yield return Wait.seconds(kPauseBeforeAnimationStart);
        var start = _startPosition.position;
        var dropped = start + new Vector3(kStartMoveDownXOffset, kStartMoveDownYOffset, 0);
        (item.position, item.localScale, item.angle) = (start, new Vector3(kScale), 0);
        item.sceneObject.setActive(true);
        yield return Wait.forTask(item.tweenPosition(dropped, kStartMoveDownDuration).finished);

        var target = data.target()?.position ?? dropped;
        item.tweenAngle(kRotationEndValue, kFlyingDuration).ease(Ease.Linear);
        var arc = item.tweenPath([dropped, start + new Vector3(kMidPointOffsetX, kMidPointOffsetY, 0), target],
            kFlyingDuration, PathKind.Curved);
        yield return Wait.forTask(arc.ease(Ease.Linear).finished);
        item.position = start;
        data.onAnimationComplete();
        item.sceneObject.setActive(false);
    }

    /// <summary>The request for one flight.</summary>
    /// <param name="target">Asked when the arc begins.</param>
    public sealed record FlyAnimationData(Func<Transform?> target, Action onAnimationComplete);
}
