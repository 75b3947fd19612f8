using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Swaps;

/// <summary>A piece leans towards where it cannot go, and comes back.</summary>
public sealed class WrongSwitchEffect
{
    private const float FORWARD = 0.1f;
    private const float BACKWARD = 0.04f;
    private const float DURATION = 0.2f;
    private const float TURN = 2.5f;

    public void show(Cell cell, GridPosition direction)
    {
        if (SwitchView.viewOf(cell) is not { } piece || direction == (0, 0))
            return;
        var place = cell.position;
        var transform = piece.transform;
        if (Vector3.DistanceSquared(transform.localPosition, place) > 1e-6f)
            return;
        piece.rest();
        var way = new Vector3(direction.x, -direction.y, 0);
        Tween.sequence().on(transform)
            .append(transform.tweenLocalPosition(place + way * FORWARD, DURATION).ease(Ease.InOutSine))
            .append(transform.tweenLocalPosition(place - way * BACKWARD, DURATION).ease(Ease.InOutSine))
            .append(transform.tweenLocalPosition(place, DURATION).ease(Ease.InOutSine));
        var turn = direction.x > 0 ? TURN : -TURN;
        Tween.sequence().on(transform).appendDelay(DURATION)
            .append(transform.tweenAngle(turn, DURATION).ease(Ease.InOutSine))
            .append(transform.tweenAngle(0, DURATION).ease(Ease.InOutSine));
    }
}
