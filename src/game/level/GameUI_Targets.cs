using System.Numerics;
using Velmora.Game.Level.Panels;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Level;

/// <summary>The goals on the left panel: one stands in the middle, two share the room, three fill it.</summary>
public sealed class GameUI_Targets : Component
{
    private readonly Dictionary<LeftPanelTarget, InitialTargetAnchors> _targetAnchors = [];

    [Field] private LeftPanelTarget _firstTarget = null!;
    [Field] private LeftPanelTarget _secodTarget = null!;
    [Field] private LeftPanelTarget _thirdTarget = null!;
    [Field] private Transform _panel = null!;

    /// <summary>For one goal, for two, for three.</summary>
    [Field] private List<float> _panelHeights = [];

    private List<LeftPanelTarget> _targetsView = [];

    public void init()
    {
        _targetsView = [_firstTarget, _secodTarget, _thirdTarget];
        reset();
    }

    /// <summary>Takes the goals of the last level off the panel.</summary>
    public void reset() => _targetsView.ForEach(static view => view.setDefaultValue());

    public void layoutTargetsAndSetupViews(LevelTargets targets)
    {
        var shown = targets.levelTargets;
        restore(_firstTarget);
        restore(_secodTarget);
        if (shown.Count >= 1 && shown.Count <= _panelHeights.Count)
            _panel.setSize(1, _panelHeights[shown.Count - 1]);
        if (shown.Count == 1)
            moveTargetToCenter(_firstTarget);
        if (shown.Count == 2)
        {
            move(_firstTarget, 0.33f);
            move(_secodTarget, 0.66f);
        }
        foreach (var (index, target) in shown)
            setLevelTargetChangeBySomeEvent(index, target);
    }

    /// <summary>The goal itself has changed, not what was done for it.</summary>
    public void setLevelTargetChangeBySomeEvent(int index, Target target) => _targetsView[index].setup(target, target.getView());

    public void updateTargetView(int index) => _targetsView[index].updateView();

    public void showTargetHit(int index) => _targetsView[index].showTargetHit();

    public Transform getGoalTarget(int index) => _targetsView[index].getTargetTransform();

    public void moveTargetToCenter(LeftPanelTarget target) => move(target, 0.5f);

    private void restore(LeftPanelTarget target)
    {
        if (_targetAnchors.TryGetValue(target, out var anchors))
            anchors.applyTo(target.targetTransform);
    }

    private void move(LeftPanelTarget target, float height)
    {
        var place = target.targetTransform;
        _targetAnchors.TryAdd(target, new InitialTargetAnchors(place.anchorMin, place.anchorMax, place.anchoredPosition));
        place.anchorMin = place.anchorMin with { Y = height };
        place.anchorMax = place.anchorMax with { Y = height };
        place.anchoredPosition = place.anchoredPosition with { Y = 0 };
    }

    /// <summary>Where a goal stands when there are three.</summary>
    private readonly record struct InitialTargetAnchors(Vector2 anchorMin, Vector2 anchorMax, Vector2 anchoredPosition)
    {
        public void applyTo(Transform target) =>
            (target.anchorMin, target.anchorMax, target.anchoredPosition) = (anchorMin, anchorMax, anchoredPosition);
    }
}
