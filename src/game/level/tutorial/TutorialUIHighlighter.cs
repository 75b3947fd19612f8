using Velmora.Game.Level.Panels;

namespace Velmora.Game.Level.Tutorial;

/// <summary>Points out the goals or the counter of moves.</summary>
public sealed class TutorialUIHighlighter : Component
{
    [Field] private SceneObject _movesCounterHighlighter = null!;
    [Field] private SceneObject _targetsHighlighter = null!;

    private Transform? _panelSiblingOrder;
    private Transform? _panelToSwitchSiblingOrderWith;

    public void highlightMoveCounter() => highlight(_movesCounterHighlighter);

    public void highlightTargets() => highlight(_targetsHighlighter);

    /// <summary>Leaves the goals bright beside cells that are shown.</summary>
    public void lightGoals(bool areLit) => sceneObject.getInChildren<LeftPanel>(includeInactive: true)?.isLit = areLit;

    public void hideAll()
    {
        lightGoals(false);
        _movesCounterHighlighter.setActive(false);
        _targetsHighlighter.setActive(false);
    }

    protected override void onFirstFrame()
    {
        _panelSiblingOrder = sceneObject.getInChildren<LeftPanel>(includeInactive: true)?.transform;
        _panelToSwitchSiblingOrderWith = sceneObject.getInChildren<RightPanel>(includeInactive: true)?.transform;
    }

    private void highlight(SceneObject light)
    {
        PanelOrder.bringToFront(_panelSiblingOrder, _panelToSwitchSiblingOrderWith);
        light.setActive(true);
    }
}
