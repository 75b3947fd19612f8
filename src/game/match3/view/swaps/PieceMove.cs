using System.Numerics;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Pieces;

namespace Velmora.Game.Match3.View.Swaps;

/// <summary>The way of one piece to the next cell, in a slight bow, so that two that change places pass each other.</summary>
internal sealed class PieceMove
{
    private const float SHIFT_COEF = 0.05f;

    private static readonly Shared<Stack<PieceMove>> _free = new(static () => new Stack<PieceMove>());

    private readonly Action<float> _place;
    private readonly Action _arrive;
    private readonly Action _end;

    private EntityView _piece = null!;
    private Cell _from = null!;
    private Cell _to = null!;
    private Vector3 _side;
    private EntityView? _raised;
    private int _order;
    private bool _hasArrived;
    private Action<EntityView, Cell, Cell, Action?>? _next;
    private Action? _onComplete;

    private PieceMove() => (_place, _arrive, _end) = (place, () => _hasArrived = true, end);

    /// <param name="piece">What moves.</param>
    /// <param name="from">Where it starts.</param>
    /// <param name="to">Where it ends.</param>
    /// <param name="raised">The piece that lies above the others meanwhile, if any.</param>
    /// <param name="onComplete">Called at the arrival, and not when something else takes the piece over.</param>
    /// <param name="next">Called instead, with the piece, both cells and the completion, where another move follows.</param>
    public static Tween start(EntityView piece, Cell from, Cell to, EntityView? raised, Action? onComplete,
        Action<EntityView, Cell, Cell, Action?>? next = null)
    {
        var move = _free.value.TryPop(out var used) ? used : new PieceMove();
        (move._piece, move._from, move._to, move._raised, move._onComplete, move._next, move._hasArrived) =
            (piece, from, to, raised, onComplete, next, false);
        var side = Vector3.Cross(SwitchEffectCommonMethods.getSwitchDirection(from, to), Vector3.UnitZ);
        move._side = side == Vector3.Zero ? side : Vector3.Normalize(side) * SHIFT_COEF;
        if (raised != null)
        {
            move._order = raised.sortingOrder;
            raised.sortingOrder += FieldOrder.RAISED;
        }
        move.place(0);
        return Tween.value(0, 1, AnimationParameters.SWITCH_ANIM_TIME, move._place)
            .on(piece.transform).ease(Ease.InOutCubic).onComplete(move._arrive).onKill(move._end);
    }

    private void place(float share) =>
        _piece.transform.localPosition = Vector3.Lerp(_from.position, _to.position, share) + _side * (4 * share * (1 - share));

    private void end()
    {
        _piece.changeStateOfSwipeEffect(false, Directions.DOWN);
        // Unless it has been given another place in the order meanwhile.
        if (_raised?.sortingOrder == _order + FieldOrder.RAISED)
            _raised.sortingOrder = _order;
        if (_hasArrived && _next != null)
            _next(_piece, _from, _to, _onComplete);
        else if (_hasArrived)
            _onComplete?.Invoke();
        (_piece, _from, _to, _raised, _onComplete, _next) = (null!, null!, null!, null, null, null);
        _free.value.Push(this);
    }
}
