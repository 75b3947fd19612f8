using System.Numerics;
using Velmora.Game.Economy.Rewards.Hints;

namespace Velmora.Game.Events.Kitty.Screens;

/// <summary>
/// Scrolls the scene with the cat, and lets the player drag it between her moves. At the ground it is at 0, above it negative.
/// </summary>
public sealed class KittyRisePopupBackgroundComponent : Component
{
    private const float MOVE_TIME = 2.5f;
    private const float MOVE_TIME_LOSE = 1.1f;
    private const float MOVE_TO_MEDIUM_TIME = 1;
    private const float MOVE_TO_END_TIME = 1.2f;
    private const float INITIALIZE_MOVE_TIME = 0.01f;
    private const float CAT_Y_SHIFT = 70;
    private const float CAT_OVERSHOOT = 100;
    private const float DECELERRATION_SPEED_OFFSET = 50;

    [Field] private Ease _ease = Ease.InOutSine;
    [Field] private Transform _movable = null!;
    [Field] private Transform _endItem = null!;
    [Field] private Image _background = null!;
    [Field] private Transform _cat = null!;

    /// <summary>Passes at half the speed.</summary>
    [Field] private Transform _farClouds = null!;

    private KittyRisePopupUtil _util = null!;
    private Tween _move;
    private float _topLimit;
    private bool _canManualMoving;
    private Finger? _finger;
    private float _dragStart;
    private float _target;
    private float _speed;

    public bool IsMovementBlockedExternally { get; set; }

    private float scroll
    {
        get => _movable.anchoredPosition.Y;
        set => (_movable.anchoredPosition, _farClouds.anchoredPosition) = (new Vector2(0, value), new Vector2(0, -value / 2));
    }

    private float catHeight { get => _cat.anchoredPosition.Y; set => _cat.anchoredPosition = _cat.anchoredPosition with { Y = value }; }

    /// <summary>Makes the scene as high as the post, and puts it and the cat at a level.</summary>
    public void initialize(int startLvl, KittyRisePopupUtil util, Transform progressBarColumnTransform)
    {
        _util = util;
        var height = progressBarColumnTransform.sizeDelta.Y;
        var end = height + progressBarColumnTransform.anchoredPosition.Y;
        _background.transform.setSize(1, end - _background.transform.anchoredPosition.Y);
        _farClouds.setSize(1, end);
        _endItem.anchoredPosition = _endItem.anchoredPosition with { Y = end };
        _topLimit = util.stretch - height;
        _move.kill();
        place(startLvl);
        allowDragging();
    }

    /// <param name="useCallback">Whether it is a real move; without it the scene is only placed.</param>
    /// <param name="isLose">A fall calls back early, so that the next step begins on the way down.</param>
    public void moveTo(int toLvl, Action? callback, bool useCallback, bool isLose)
    {
        var (position, time) = (_util.getPositionByLevel(toLvl), useCallback ? MOVE_TIME : INITIALIZE_MOVE_TIME);
        beginMove(position, position + CAT_Y_SHIFT, time);
        if (callback != null && useCallback)
            _move.insert(isLose ? MOVE_TIME_LOSE : time, callback);
    }

    /// <summary>The cat rises above the platform and sinks onto it, long after both calls.</summary>
    public void moveToPlatform(int toLvl, Action callback, Action mediumCallback)
    {
        var position = _util.getPositionByLevel(toLvl);
        beginMove(position, position + CAT_Y_SHIFT + CAT_OVERSHOOT, MOVE_TIME);
        _move.insert(MOVE_TIME, tweenCat(position + CAT_Y_SHIFT, MOVE_TIME))
            .insert(MOVE_TO_MEDIUM_TIME, mediumCallback).insert(MOVE_TO_END_TIME, callback);
    }

    public void setPosition(int lvl)
    {
        place(lvl);
        moveTo(lvl, null, true, false);
    }

    protected override void onEnabled()
    {
        Fingers.current.onDown += onFingerDown;
        Fingers.current.onUp += onFingerUp;
    }

    protected override void onDisabled()
    {
        Fingers.current.onDown -= onFingerDown;
        Fingers.current.onUp -= onFingerUp;
        _finger = null;
        if (_move.isAlive)
            RewardHintController.instance.unblockHint();
        _move.kill();
    }

    protected override void onFrame()
    {
        if (!_canManualMoving || IsMovementBlockedExternally)
            return;
        var isDragged = _finger != null && Fingers.current.list.Count == 1;
        if (!isDragged)
            _speed = Math.Sign(_speed) * Math.Max(0, Math.Abs(_speed) - DECELERRATION_SPEED_OFFSET * World.current.clock.deltaTime);
        _target = Math.Clamp(isDragged ? _dragStart + _finger!.scaledMovement.Y : _target - _speed, _topLimit, 0);
        var next = Math.Abs(_target - scroll) < 0.1f ? _target : (scroll + _target) / 2;
        if (isDragged)
            _speed = scroll - next;
        if (next != scroll)
            scroll = next;
    }

    private void onFingerDown(Finger finger) =>
        (_finger, _dragStart) = (_canManualMoving && !IsMovementBlockedExternally ? finger : null, scroll);

    private void onFingerUp(Finger finger) => _finger = null;

    private void place(int lvl)
    {
        var position = _util.getPositionByLevel(lvl);
        (scroll, catHeight) = (-position, position + CAT_Y_SHIFT);
    }

    private void beginMove(float position, float catPosition, float time)
    {
        RewardHintController.instance.hideRewardHint();
        RewardHintController.instance.blockHint();
        (_canManualMoving, _finger) = (false, null);
        _move.kill();
        _move = Tween.sequence().on(this).ease(Ease.Linear).onComplete(allowDragging)
            .insert(0, Tween.to(this, static scene => scene.scroll, static (scene, value) => scene.scroll = value, -position, time)
                .ease(_ease))
            .insert(0, tweenCat(catPosition, time));
    }

    private Tween tweenCat(float to, float time) =>
        Tween.to(this, static scene => scene.catHeight, static (scene, value) => scene.catHeight = value, to, time).ease(_ease);

    private void allowDragging()
    {
        (_canManualMoving, _target, _speed) = (true, scroll, 0);
        RewardHintController.instance.unblockHint();
    }
}
