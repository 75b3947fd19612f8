/*
 * Plays as a routine that its caller steps through: play shows the item small, waits, and starts
 * tweens that scale, turn and move it along a curve. The end of the path calls land, which
 * triggers the target, reports the finish and pulses the item before hiding it. Meanwhile play
 * waits out the flight and the pulse, then sets the target's reset trigger. The board is fetched
 * through getPlayer at each use, and findItem throws when it or its item is gone.
 */
using System.Numerics;
using Velmora.Game.Core.Tasks;

namespace Velmora.Spare.Clubs;

/// <summary>An item appears, flies in a curve to its target, pulses and is gone. No board plays it today.</summary>
public sealed class GroupQuestAchievementAnimation(string itemTrigger = "appear", string destinationItemTrigger = "action")
    : IBoardAchievementAnimation
{
    private const float kPauseBeforeAnimationStart = 0.9f;
    private const int kSegmentsOfBezierPath = 15;
    private const float kFlyingAlongPathDuration = 0.7f;
    private const float kDelayToPlayAnimationOnTargetItem = 0.2f;
    private const float kEndScaleUpValue = 0.5f;
    private const float kEndScaleUpDuration = 0.3f;
    private const float kEndScaleDownValue = 0.1f;
    private const float kEndScaleDownDuration = 0.3f;
    private const float kPathCurvature = 3;
    private const float kStartScale = 0.1f;
    private const float kEndScale = 0.3f;
    private const Ease flyEaseType = Ease.Linear;

    private readonly Bezier _bezier = new();

    public IEnumerator<Wait> play(Func<IBoardAchievementAnimationPlayer?> getPlayer, Action? onAnimationFinished, Action? onItemMoveStarted)
    {
        getPlayer()?.isItemActive = true;
        var item = findItem(getPlayer(), 3);
        getPlayer()!.itemTrigger = itemTrigger;
        // Read before the pause, so the curve begins where the item stood when it appeared.
        var start = item.position;
        item.localScale = new Vector3(kStartScale);
        yield return Wait.seconds(kPauseBeforeAnimationStart);

        item.tweenScale(kEndScale, kFlyingAlongPathDuration);
        item.tweenAngle(0, kFlyingAlongPathDuration);
        item.tweenPath(pathBetween(start, getPlayer()!.getTargetItemRectTransform().position), kFlyingAlongPathDuration)
            .ease(flyEaseType).onComplete(() => land(getPlayer, onAnimationFinished));
        onItemMoveStarted?.Invoke();
        // 0.7 for the flight, 0.3 and 0.3 for the pulse and 0.2 on top make 1.5 seconds, so the
        // reset comes after the pulse that land starts.
        yield return Wait.seconds(kFlyingAlongPathDuration + kEndScaleUpDuration + kEndScaleDownDuration
            + kDelayToPlayAnimationOnTargetItem);

        // The result isn't needed: the call throws if the board or its item has gone during the
        // wait.
        findItem(getPlayer(), 6);
        getPlayer()!.targetIteResetTrigger = destinationItemTrigger;
    }

    /// <param name="id">Tells in an error at which moment the item was missing.</param>
    private static Transform findItem(IBoardAchievementAnimationPlayer? player, int id)
    {
        var getItem = (player ?? throw new InvalidOperationException($"getEndPosition {id}")).getItemRectTransform
            ?? throw new InvalidOperationException($"player.getItemRectTransform{id}");
        return getItem() is { } item && exists(item.sceneObject)
            ? item
            : throw new InvalidOperationException($"player.getItemRectTransform(){id}");
    }

    /// <summary>It bends to the left of its direction.</summary>
    private Vector3[] pathBetween(Vector3 start, Vector3 end)
    {
        // Points that nearly coincide have no direction, and normalizing a zero vector would give
        // NaN; with zero the curve just doesn't bend.
        var direction = (end - start).Length() > 0.00001f ? Vector3.Normalize(end - start) : Vector3.Zero;
        _bezier.firstHelpPoint = start;
        // From (0,0,0) to (10,0,0) the direction is (1,0,0), so the middle (5,0,0) is pushed by 3
        // along Y to (5,3,0).
        _bezier.secondHelpPoint = (start + end) / 2 + kPathCurvature * new Vector3(-direction.Y, direction.X, 0);
        return _bezier.getPath(start, end, kSegmentsOfBezierPath);
    }

    private void land(Func<IBoardAchievementAnimationPlayer?> getPlayer, Action? onAnimationFinished)
    {
        var item = findItem(getPlayer(), 5);
        getPlayer()!.targetItemTrigger = destinationItemTrigger;
        // Comes at the landing, while 0.6 seconds of pulse and the hiding are still ahead.
        onAnimationFinished?.Invoke();
        Tween.sequence().append(item.tweenScale(kEndScaleUpValue, kEndScaleUpDuration))
            .append(item.tweenScale(kEndScaleDownValue, kEndScaleDownDuration))
            .append(() => getPlayer()?.isItemActive = false);
    }
}
