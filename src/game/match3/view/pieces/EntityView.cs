using System.Numerics;
using Velmora.Game.Core.Sound;
using Velmora.Game.Core.Ui;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Fall;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Pieces;

/// <summary>
/// The picture of one piece. The object itself moves over the field; the picture below it plays the piece's own animations,
/// so that the two never get in each other's way.
/// </summary>
public sealed partial class EntityView : Component, IFallingEntityView
{
    /// <summary>Over the rays that leave a rainbow.</summary>
    private const int WHIRLING_ORDER = 10;

    private static readonly Curve _spring =
        new(new CurveKey(0, 0, 0, 4), new CurveKey(0.4f, 1), new CurveKey(0.75f, -0.12f), new CurveKey(1, 0));

    [Field] private EntityAnimationComponent _animation = null!;
    [Field] private EntityAppearEffect _entityAppearEffect = null!;

    private Entity _entity = null!;
    private bool _isPlaced;
    private Action? _rest;

    /// <summary>Set by the pool: takes the picture back for another piece.</summary>
    public Action<EntityView>? onFree;

    public void updateView(Entity entity)
    {
        _entity = entity;
        setRendererSprite(EntityPictures.find(entity));
        var look = EntityLook.of(entity);
        updateAnimatorController(look.controller, entity.hp, entity.isBlocked);
        showAdditionalObjects(entity.isBlocked ? null : look.additionalObjects);
    }

    public void entityWillAppear(Entity entity)
    {
        updateView(entity);
        changeAnimatorState(entity, EntityAnimationTypes.APPEAR);
    }

    public void changeAnimatorState(Entity entity, EntityAnimationTypes state) => _animation.changeAnimatorState(this, state);

    public void resetAnimatorState(Entity entity, EntityAnimationTypes state) => _animation.resetAnimatorState(this, state);

    public void setHp(Entity entity, int hp) => changeAnimatorState(hp);

    public void onCellChanged(Entity entity)
    {
    }

    public void placeInCell(Entity entity, Cell cell)
    {
        rest();
        transform.localPosition = cell.position;
        show();
    }

    public void onParked(Entity entity) => hide();

    public void onDestroyed(Entity entity) => free();

    /// <summary>Goes back into its pool.</summary>
    public void free()
    {
        hide();
        onFree?.Invoke(this);
    }

    public void fall(FallGameFieldVO.EntityPositionData data)
    {
        var points = data.animationWaypoints;
        rest();
        if (data.isEntityNew)
            comeIn(data);
        if (points.Length > 1)
        {
            passPortal(data);
            return;
        }
        FallMotion.move(transform, points[0], data.fallingTime, data.isFirstFallStep);
    }

    public void land(FallGameFieldVO.EntityPositionData data)
    {
        var cell = data.entity.cell!;
        rest();
        // A frozen piece was let loose for a portal.
        if (_isBlocked)
            updateView(data.entity);
        disableEntityAppearEffect();
        FallMotion.land(transform, cell.position, data.shakingPower);
        SoundManager.play(SoundKeys.ENTITY_DROPPED_DOWN);
    }

    /// <summary>Stops whatever moves the piece, which stays where it is.</summary>
    public void rest()
    {
        Tween.killAll(transform);
        transform.localScale = Vector3.One;
        transform.angle = 0;
    }

    /// <summary>Whether the piece lies still in its cell.</summary>
    public bool isRestingIn(Cell cell) =>
        sceneObject.isActive && transform.angle == 0 && Vector3.DistanceSquared(transform.localPosition, cell.position) < 1e-8f;

    /// <summary>Gives way to a push and springs back.</summary>
    public void shake(Vector3 push, float delay, float time)
    {
        settle();
        transform.tweenLocalPosition(transform.localPosition + push, 2 * time).ease(_spring).delay(delay);
    }

    /// <summary>Trembles until a blow comes, in so many seconds, and calms down if it outlasts that.</summary>
    public void tremble(float seconds)
    {
        settle();
        transform.tweenAngle(5, 0.045f).from(new Vector3(0, 0, -5)).ease(Ease.InOutSine).loops(-1, true);
        transform.tweenScale(1.12f, 0.12f);
        transform.tweenScale(1, 0.15f).delay(seconds).onComplete(_rest ??= rest);
    }

    /// <summary>Turns faster and faster, above the others.</summary>
    public void whirl(float seconds)
    {
        settle();
        setSortingLayer(SortingLayer.TopLayer);
        setSortingOrder(WHIRLING_ORDER);
        transform.tweenAngle(-360 * 2.4f * seconds, seconds).ease(Ease.InQuad);
        transform.tweenScale(1.3f, seconds).ease(Ease.OutQuad);
    }

    /// <summary>Gets smaller until nothing is left.</summary>
    public void shrinkAway(float seconds)
    {
        rest();
        transform.tweenScale(0, seconds).ease(Ease.InQuad);
    }

    /// <summary>Gives under a finger, also while it leans for a hint.</summary>
    public void answerTouch() => TapResponseAnimation.play(transform);

    /// <summary>Leans a little to one side, again and again.</summary>
    public void nudge(Vector3 way, float seconds, Curve curve) =>
        transform.tweenLocalPosition(transform.localPosition + way, seconds).ease(curve).loops(-1);

    /// <summary>Stands straight again, unless it has gone on its way.</summary>
    public void endNudge() => settle();

    /// <summary>Flies past a point to its new cell, above the others.</summary>
    public void flyTo(Vector3 past, Vector3 place, float seconds, float delay)
    {
        rest();
        sortingOrder = FieldOrder.PIECE + FieldOrder.RAISED;
        transform.tweenLocalPath([past, place], seconds, PathKind.Curved)
            .ease(Ease.InOutCubic).delay(delay).onKill(() => sortingOrder = FieldOrder.PIECE);
        transform.tweenScale(0.85f, seconds / 2).ease(Ease.InOutSine).delay(delay);
        transform.tweenScale(1, seconds / 2).ease(Ease.InOutSine).delay(delay + seconds / 2);
    }

    /// <summary>Starts hiding what is above the cell below the piece.</summary>
    public void enableEntityAppearEffect() => _entityAppearEffect.enable(transform.localPosition);

    public void disableEntityAppearEffect() => _entityAppearEffect.disable();

    /// <summary>An animator that was switched off begins unseen.</summary>
    protected override void onEnabled() => _animation.keepSeen(this);

    /// <summary>Covers come and go in the rules' trial runs too, so only what holds once a frame counts.</summary>
    protected override void onFrame()
    {
        if (_entity.isBlocked != _isBlocked)
            updateView(_entity);
    }

    /// <summary>Stops, and goes back into the middle of its cell if it was pushed out of it.</summary>
    private void settle()
    {
        rest();
        if (_entity.cell is { } cell && cell.entity == _entity && !_entity.behaveComponent.isFalling)
            transform.localPosition = cell.position;
    }

    private void comeIn(FallGameFieldVO.EntityPositionData data)
    {
        transform.localPosition = data.entity.levelModel!.getCell(data.fallPath[0].position)!.position + new Vector3(0, Cell.SIZE, 0);
        show();
        if (data.animationWaypoints.Length == 1)
            enableEntityAppearEffect();
    }

    private void passPortal(FallGameFieldVO.EntityPositionData data)
    {
        var (entity, points, half) = (data.entity, data.animationWaypoints, data.fallingTime / 2);
        var (aboveExit, exit) = (points[1], points[^1]);
        // The other end may lie above the edge under which the piece came in.
        disableEntityAppearEffect();
        SoundManager.play(SoundKeys.PORTAL_ACTION);
        entity.changeAnimatorState(EntityAnimationTypes.PORTAL_IN);
        FallMotion.move(transform, points[0], half, data.isFirstFallStep).onKill(() =>
        {
            // Also when the next step cuts the move short: the piece goes on from above the exit.
            transform.localPosition = aboveExit;
            entity.changeAnimatorState(EntityAnimationTypes.PORTAL_OUT);
        }).onComplete(() => transform.tweenLocalPosition(exit, half).ease(AnimationParameters.FALLING_EASE));
    }

    private void show()
    {
        if (_isPlaced)
            return;
        _isPlaced = true;
        sceneObject.setActive(true);
        _animation.atOnEnable(this);
    }

    private void hide()
    {
        rest();
        disableEntityAppearEffect();
        showAdditionalObjects(null);
        setSortingLayer(SortingLayer.DEFAULT);
        setSortingOrder(SORTING_ORDER);
        _renderer.color = Color.white;
        _renderer.sprite = null;
        _animation.resetAllAnimationStates();
        _isPlaced = false;
        sceneObject.setActive(false);
    }
}
