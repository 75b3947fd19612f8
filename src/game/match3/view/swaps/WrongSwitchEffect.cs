/*
 * Answers a refused swipe with one of two motions, chosen by whether the piece lies on its cell's
 * place. On its place, it leans and turns in two sequences that end together; off it, a single
 * sequence brings it home. A second swipe during a lean therefore doesn't start another, but sends
 * the piece back. A falling piece is left alone, and so is one that is both blocked for switching
 * and tweened.
 */
using System.Numerics;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Swaps;

/// <summary>A piece leans towards where it cannot go, and comes back. One that is off its place only returns there.</summary>
public sealed class WrongSwitchEffect : IWrongSwitchEffect
{
    private const float FORWARD = 0.1f;
    private const float BACKWARD = 0.04f;
    private const float DURATION = 0.2f;
    private const float TURN = 2.5f;

    private Tween _moveSequence;
    private Tween _rotateSequence;

    public void show(Cell? switchCell, GridPosition direction)
    {
        if (switchCell == null || SwitchView.viewOf(switchCell) is not { } piece || direction == (0, 0))
            return;
        var transform = piece.transform;
        // What falls, is being swapped or is held by a bonus goes on with that.
        if (switchCell.entity!.behaveComponent.isFalling || switchCell.getBlockStatus(BlockPurpose.SWITCHING) && Tween.isTweened(transform))
            return;
        var place = switchCell.position;
        if (Vector3.DistanceSquared(transform.localPosition, place) > 1e-10f)
        {
            // The old tweens must go first, or they would pull at the same position, scale and
            // angle.
            Tween.killAll(transform);
            _moveSequence = Tween.sequence().on(transform)
                .append(transform.tweenLocalPosition(place, DURATION))
                .join(transform.tweenScale(1, DURATION)).join(transform.tweenAngle(0, DURATION));
            return;
        }
        piece.rest();
        // Rows grow downwards but y grows upwards: direction (0, 1) becomes (0, -1, 0).
        var way = new Vector3(direction.x, -direction.y, 0);
        _moveSequence = Tween.sequence().on(transform)
            .append(transform.tweenLocalPosition(place + way * FORWARD, DURATION).ease(Ease.InOutSine))
            .append(transform.tweenLocalPosition(place - way * BACKWARD, DURATION).ease(Ease.InOutSine))
            .append(transform.tweenLocalPosition(place, DURATION).ease(Ease.InOutSine));
        // Waits out the lean forward, turns during the swing back and straightens on the return: 3
        // times 0.2, so 0.6 seconds, like the move. Only a swipe to the right turns by +2.5; left,
        // up and down give -2.5.
        _rotateSequence = Tween.sequence().on(transform).appendDelay(DURATION)
            .append(transform.tweenAngle(direction.x > 0 ? TURN : -TURN, DURATION).ease(Ease.InOutSine))
            .append(transform.tweenAngle(0, DURATION).ease(Ease.InOutSine));
    }

    public void hide()
    {
        _moveSequence.complete();
        _rotateSequence.complete();
    }
}
