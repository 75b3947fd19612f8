using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Pieces;

namespace Velmora.Game.Match3.View.Swaps;

/// <summary>Moves the pieces of a swap past each other, each a little to its side.</summary>
public sealed class SwitchView : ISwitchView
{
    private const float SWITCH_ANIM_TIME = AnimationParameters.SWITCH_ANIM_TIME;
    private const float SHIFT_COEF = 0.05f;
    private const float MAX_SCALE = 1.1f;
    private const float MIN_SCALE = 0.9f;

    private readonly CombineBonusesEffect _combine = new();
    private readonly WrongSwitchEffect _wrong = new();

    public void showSwitch(Cell startCell, Cell destinationCell)
    {
        SoundManager.play(UISoundKeys.SELECT);
        if (viewOf(startCell) is { } moving)
            move(moving, startCell, destinationCell, true, null);
        if (viewOf(destinationCell) is { } other)
            move(other, destinationCell, startCell, false, null);
    }

    public void showCombineBonuses(Cell startCell, Cell destinationCell) => _combine.show(startCell, destinationCell);

    public void showSwitchBack(Cell startCell, Cell destinationCell)
    {
        SoundManager.play(UISoundKeys.SELECT);
        if (viewOf(startCell) is { } moving)
            move(moving, startCell, destinationCell, true, () => move(moving, destinationCell, startCell, false, null));
        if (viewOf(destinationCell) is { } other)
            move(other, destinationCell, startCell, false, () => move(other, startCell, destinationCell, true, null));
    }

    public void showWrongSwitch(Cell cell, GridPosition direction) => _wrong.show(cell, direction);

    internal static EntityView? viewOf(Cell cell) => cell.entity?.viewComponent as EntityView;

    /// <summary>From one cell to another in a slight bow, so that two pieces that change places pass each other.</summary>
    internal static Vector3[] buildHalfEntityPath(Cell start, Cell destination)
    {
        var way = destination.positionInModel - start.positionInModel;
        var side = new Vector3(way.y, -way.x, 0);
        side = side == Vector3.Zero ? side : Vector3.Normalize(side);
        return [(start.position + destination.position) / 2 + side * SHIFT_COEF, destination.position];
    }

    private static void move(EntityView piece, Cell from, Cell to, bool isOnTop, Action? onComplete)
    {
        piece.rest();
        if (isOnTop)
            piece.sortingOrder = FieldOrder.PIECE + FieldOrder.RAISED;
        piece.changeStateOfSwipeEffect(true, chooseSwipeDirection(from, to));
        var half = SWITCH_ANIM_TIME / 2;
        var transform = piece.transform;
        transform.localPosition = from.position;
        transform.tweenScale(isOnTop ? MAX_SCALE : MIN_SCALE, half).ease(Ease.InOutQuad);
        transform.tweenScale(1, half).ease(Ease.InOutQuad).delay(half);
        transform.tweenLocalPath(buildHalfEntityPath(from, to), SWITCH_ANIM_TIME, PathKind.Curved, 4).ease(Ease.InOutCubic)
            .onKill(() =>
            {
                piece.sortingOrder = FieldOrder.PIECE;
                piece.changeStateOfSwipeEffect(false, Directions.DOWN);
            }).onComplete(() => onComplete?.Invoke());
    }

    private static Directions chooseSwipeDirection(Cell initial, Cell target) => (target.positionInModel - initial.positionInModel) switch
    {
        { x: < 0 } => Directions.LEFT,
        { x: > 0 } => Directions.RIGHT,
        { y: >= 0 } => Directions.UP,
        _ => Directions.DOWN,
    };
}
