/*
 * Builds one outline around the cells of a hint and keeps lights running along it, evenly spaced.
 * showHint lays the path and starts them; hideHint stops them and lets the next hint in. The
 * lights are copied from the template once and wait, switched off, between hints.
 */
using System.Numerics;
using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Matching.Hints.Outline;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Hints;

/// <summary>Lights that run around the cells of a hint.</summary>
public sealed class HintOutlineComponent : Component, IHintOutlineComponent
{
    private const float SMOOTH = 0.2f;

    private readonly SmoothOutlinePathBuilder _outlinePathBuilder = new(new OutlinePathBuilder(), SMOOTH);
    private readonly List<SceneObject> _lights = [];

    /// <summary>What runs around the cells; it carries a trail.</summary>
    [Field] private SceneObject _effectTemplate = null!;

    /// <summary>World units a second.</summary>
    [Field] private float _speed = 2;

    [Field] private int _effectNumber = 3;

    private bool _isShown;

    public void showHint(List<Cell> cells)
    {
        if (_isShown || cells.Count < 2)
            return;
        // Set before the path is built, so that further calls are turned away until hideHint, even
        // if the path comes out empty.
        _isShown = true;
        const float half = Cell.SIZE / 2;
        var path = _outlinePathBuilder.buildPath(
            cells.ConvertAll(static cell => new Rect(cell.position.X - half, cell.position.Y - half, Cell.SIZE, Cell.SIZE)));
        if (path.Count == 0)
            return;
        var points = path.ConvertAll(static point => new Vector3(point, 0));
        // Repeating the first point closes the lap; otherwise each light would jump from the last
        // corner to the first.
        points.Add(points[0]);
        while (_lights.Count < _effectNumber)
            _lights.Add(_effectTemplate.copy(transform));
        for (var i = 0; i < _lights.Count; i++)
            run(_lights[i], points, i / (float)_lights.Count);
    }

    public void hideHint()
    {
        _isShown = false;
        foreach (var light in _lights)
        {
            Tween.killAll(light.transform);
            light.setActive(false);
        }
    }

    private void run(SceneObject light, List<Vector3> points, float share)
    {
        Tween.killAll(light.transform);
        light.transform.localPosition = points[0];
        light.setActive(true);
        var tween = light.transform.tweenLocalPath(points.ToArray(), _speed).atSpeed().ease(Ease.Linear).loops(-1);
        // With three lights the shares are 0, 1/3 and 2/3, so they start a third of a lap apart.
        tween.jumpTo(tween.duration * share);
        light.get<TrailRenderer>()?.clear();
    }
}
