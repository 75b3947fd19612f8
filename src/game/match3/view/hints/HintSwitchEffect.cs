/*
 * Leans the piece of a suggested move and remembers it together with its cell, so that hideHint
 * can end the nudge. While a piece is remembered, further hints are ignored; if none could be
 * nudged, the next showHint tries again. Subclasses decide in nudgePieces which pieces lean.
 */
using System.Numerics;
using Velmora.Game.Core.Ui;
using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Pieces;
using Velmora.Game.Match3.View.Swaps;

namespace Velmora.Game.Match3.View.Hints;

/// <summary>The piece to be moved leans towards where it should go, again and again.</summary>
public class HintSwitchEffect : IHintSwitchEffect
{
    private const float NUDGE = 0.12f;
    private const float NUDGE_TIME = 2.3f;

    private readonly Curve _hintAnimation = AnimationCurveSO.load("Effects/HintEffectCurve")?.animationCurve ?? Curve.linear();
    private readonly List<(EntityView piece, Cell cell)> _nudged = [];

    public void showHint(Cell switchCell, Cell targetCell)
    {
        if (_nudged.Count == 0)
            nudgePieces(switchCell, targetCell, Vector3.Normalize(targetCell.position - switchCell.position) * NUDGE);
    }

    public void hideHint()
    {
        // The cell may hold another piece by now, or none. Only a piece that is still the view of
        // its cell's entity has its nudge ended here.
        foreach (var (piece, cell) in _nudged)
            if (cell.entity?.viewComponent == piece)
                piece.endNudge();
        _nudged.Clear();
    }

    protected virtual void nudgePieces(Cell switchCell, Cell targetCell, Vector3 way) => nudge(switchCell, way);

    /// <summary>A piece that is on its way somewhere is left alone.</summary>
    protected void nudge(Cell cell, Vector3 way)
    {
        if (SwitchView.viewOf(cell) is not { } piece || !piece.isRestingIn(cell))
            return;
        piece.nudge(way, NUDGE_TIME, _hintAnimation);
        _nudged.Add((piece, cell));
    }
}
