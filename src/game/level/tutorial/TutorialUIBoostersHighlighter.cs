using Velmora.Game.Level.Panels;
using Velmora.Game.Match3.Boosters;

namespace Velmora.Game.Level.Tutorial;

/// <summary>Points out one of the boosters beside the field.</summary>
public sealed class TutorialUIBoostersHighlighter : Component
{
    [Field] private SceneObject _hammerHighlighter = null!;
    [Field] private SceneObject _diceHighlighter = null!;
    [Field] private SceneObject _trainHighlighter = null!;
    [Field] private SceneObject _fireworkHighlighter = null!;

    private Transform? _panelSiblingOrder;
    private Transform? _panelToSwitchSiblingOrderWith;

    public void highlightBooster(InGameBoosterTypes type)
    {
        PanelOrder.bringToFront(_panelSiblingOrder, _panelToSwitchSiblingOrderWith);
        lightOf(type)?.setActive(true);
    }

    public void hideAll()
    {
        foreach (var type in Enum.GetValues<InGameBoosterTypes>())
            lightOf(type)!.setActive(false);
    }

    protected override void onFirstFrame()
    {
        _panelSiblingOrder = sceneObject.getInChildren<RightPanel>(includeInactive: true)?.transform;
        _panelToSwitchSiblingOrderWith = sceneObject.getInChildren<LeftPanel>(includeInactive: true)?.transform;
    }

    private SceneObject? lightOf(InGameBoosterTypes type) => type switch
    {
        InGameBoosterTypes.HAMMER => _hammerHighlighter,
        InGameBoosterTypes.GLOVE => _diceHighlighter,
        InGameBoosterTypes.TRAIN => _trainHighlighter,
        InGameBoosterTypes.FIREWORKS => _fireworkHighlighter,
        _ => null,
    };
}
