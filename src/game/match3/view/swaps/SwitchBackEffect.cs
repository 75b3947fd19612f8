/*
 * Chains two PieceMoves for each piece, out to the other's cell and back to its own. The first leg
 * hands the piece, both cells and the completion to a stored delegate, which starts the second
 * with the cells exchanged. Only the start cell's piece carries onComplete, so it is called once,
 * at the end of that piece's way back.
 */
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Pieces;
using static Velmora.Game.Match3.View.Swaps.SwitchEffect;
using static Velmora.Game.Match3.View.Swaps.SwitchEffectCommonMethods;

namespace Velmora.Game.Match3.View.Swaps;

/// <summary>Two pieces change places and go back. Each passes over the other once.</summary>
public sealed class SwitchBackEffect : BaseSwitchEffect
{
    private const float SCALE_TIME = SWITCH_ANIM_TIME / 4;

    private static readonly float[] _movedScales = [MAX_SCALE, 1, MIN_SCALE, 1];
    private static readonly float[] _otherScales = [MIN_SCALE, 1, MAX_SCALE, 1];

    private readonly Action<EntityView, Cell, Cell, Action?> _returnBelow;
    private readonly Action<EntityView, Cell, Cell, Action?> _returnAbove;

    public SwitchBackEffect()
    {
        // Calls PieceMove.start directly, so the way back neither calls rest again nor relights
        // the sparks. Storing the new tween lets hide and isPlaying follow the second leg.
        _returnBelow = (piece, from, to, onComplete) => startTween = PieceMove.start(piece, to, from, null, onComplete);
        _returnAbove = (piece, from, to, onComplete) => startTween = PieceMove.start(piece, to, from, piece, onComplete);
    }

    /// <summary>The completion comes with the piece of the start cell: never, where there is none.</summary>
    public override void show(Cell? startCell, Cell? destinationCell, Action? onComplete)
    {
        if (startCell == null || destinationCell == null)
            return;
        if (SwitchView.viewOf(startCell) is { } moving)
        {
            startMoveTween(moving, startCell, destinationCell, moving, onComplete, _returnBelow);
            scaleThrough(moving.transform, Ease.Linear, SCALE_TIME, _movedScales);
        }
        if (SwitchView.viewOf(destinationCell) is { } other)
        {
            // The other piece is not raised on the way out; _returnAbove raises it for the way
            // back.
            startMoveTween(other, destinationCell, startCell, null, null, _returnAbove);
            scaleThrough(other.transform, Ease.InOutQuad, SCALE_TIME, _otherScales);
        }
    }

    public override float getEffectDuration() => 2 * SWITCH_ANIM_TIME;
}
