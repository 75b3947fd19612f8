/*
 * Shows a hint in two independent halves, each with its own show and hide call. The outline is
 * guarded by _isShown and reuses its lights; the nudge is guarded by the list of leaning pieces.
 * Hiding one half leaves the other running, so a caller has to hide both to clear the hint.
 */
using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Core.Ui;
using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Matching.Hints.Outline;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Pieces;
using Velmora.Game.Match3.View.Swaps;

namespace Velmora.Game.Match3.View.Hints;

/// <summary>Shows a move: lights run around its cells, and the piece to be moved leans towards where it should go.</summary>
public sealed class HintView : Component, IHintView
{
    private const float SMOOTH = 0.2f;
    private const float NUDGE = 0.12f;
    private const float NUDGE_TIME = 2.3f;

    private readonly SmoothOutlinePathBuilder _outlinePathBuilder = new(new OutlinePathBuilder(), SMOOTH);
    private readonly List<SceneObject> _lights = [];
    /// <summary>
    /// Each piece is kept with the cell it leaned in, so that hideNudge can tell whether it is
    /// still there.
    /// </summary>
    private readonly List<(EntityView piece, Cell cell)> _nudged = [];

    /// <summary>What runs around the cells; it carries a trail.</summary>
    [Field] private SceneObject _effectTemplate = null!;

    /// <summary>World units a second.</summary>
    [Field] private float _speed = 2;

    [Field] private int _effectNumber = 3;
    [Field] private AnimationCurveSO? _nudgeCurve;

    private bool _isShown;

    public void showOutline(List<Cell> cells)
    {
        if (_isShown || cells.Count < 2)
            return;
        _isShown = true;
        const float half = Cell.SIZE / 2;
        // Each cell becomes a square around its position, reaching half a cell to every side, so
        // squares of adjoining cells share an edge.
        var path = _outlinePathBuilder.buildPath(cells.ConvertAll(static cell => new Rect(cell.position.X - half, cell.position.Y - half, Cell.SIZE, Cell.SIZE)));
        if (path.Count == 0)
            return;
        var points = path.ConvertAll(static point => new Vector3(point, 0));
        points.Add(points[0]);
        // Copies are made only until there are enough; later hints find the list full and reuse
        // them.
        while (_lights.Count < _effectNumber)
            _lights.Add(_effectTemplate.copy(transform));
        for (var i = 0; i < _lights.Count; i++)
            run(_lights[i], points, i / (float)_lights.Count);
    }

    public void hideOutline()
    {
        _isShown = false;
        foreach (var light in _lights)
        {
            Tween.killAll(light.transform);
            light.setActive(false);
        }
    }

    public void showNudge(Cell switchCell, Cell targetCell, bool bothPieces)
    {
        if (_nudged.Count > 0)
            return;
        // Normalizing makes the lean equally long whatever the distance: a target further along x
        // gives (0.12, 0, 0).
        var way = Vector3.Normalize(targetCell.position - switchCell.position) * NUDGE;
        nudge(switchCell, way);
        if (bothPieces)
            nudge(targetCell, -way);
    }

    public void hideNudge()
    {
        foreach (var (piece, cell) in _nudged)
            if (cell.entity?.viewComponent == piece)
                piece.endNudge();
        _nudged.Clear();
    }

    private void run(SceneObject light, List<Vector3> points, float share)
    {
        // A reused light may still have a tween from an earlier hint, which would pull it along
        // the old path.
        Tween.killAll(light.transform);
        light.transform.localPosition = points[0];
        light.setActive(true);
        var tween = light.transform.tweenLocalPath(points.ToArray(), _speed).atSpeed().ease(Ease.Linear).loops(-1);
        // Moves the light ahead by its share of the lap: the second of three starts at 1/3 of the
        // duration.
        tween.jumpTo(tween.duration * share);
        // Cleared after the jump, so that the trail doesn't draw a streak from where the light was
        // before.
        light.get<TrailRenderer>()?.clear();
    }

    private void nudge(Cell cell, Vector3 way)
    {
        if (SwitchView.viewOf(cell) is not { } piece || !piece.isRestingIn(cell))
            return;
        piece.nudge(way, NUDGE_TIME, _nudgeCurve?.animationCurve ?? Curve.linear());
        _nudged.Add((piece, cell));
    }
}
