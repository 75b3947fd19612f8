using Velmora.Game.Level.Boosters;
using Velmora.Game.Level.Tutorial;
using Velmora.Game.Level.Tutorial.Steps;
using Velmora.Game.Match3.Engine;

namespace Velmora.Game.Level.Panels;

/// <summary>The panel with the boosters that help during a level.</summary>
public sealed class RightPanel : Component
{
    [Field] private SidePanelsPositioning? _panelPositor;
    [Field] private RightPanelAnimationController _animController = null!;
    [Field] private InGameBooserButtonsStateController _buttonsStateController = null!;

    private IReadOnlyList<InGameBoosterButton> _boosterButtons = [];

    public SidePanelsPositioning panelPositor => _panelPositor ??= get<SidePanelsPositioning>()!;

    public void init(LevelController level)
    {
        _boosterButtons = sceneObject.getAllInChildren<InGameBoosterButton>(includeInactive: true);
        _buttonsStateController.Init(_boosterButtons, level, World.current.find<TutorialManager>(includeInactive: true));
        var boosterInstances = World.current.find<InGameBoosterInstances>(includeInactive: true)!;
        boosterInstances.attach(level);
        _animController.startShowingBoosters += onStartShowingBoosters;
        foreach (var button in _boosterButtons)
        {
            button.clickCallback += picked => boosterInstances.bringPictures(picked.type);
            button.useBooster += boosterInstances.useInGameBooster;
            level.fieldBlockerFlagChanged += button.onClickBlockedFlagChanged;
        }
    }

    /// <summary>After the win no booster can be used.</summary>
    public void winFlowStarted()
    {
        foreach (var button in _boosterButtons)
            button.onClickBlockedFlagChanged(true);
    }

    /// <summary>During a lesson only the booster that it is about can be pressed.</summary>
    public void onTutorialStepStarted(ITutorialStep? step)
    {
        var taught = (step as InGameBoosterSelectTutorialStep)?.type;
        foreach (var button in _boosterButtons)
            button.setButtonState(button.type == taught);
    }

    public void onTutorialStepEnded()
    {
        foreach (var button in _boosterButtons)
            button.setButtonState(true);
    }

    public void setPanelAnchPositionAndView() => panelPositor.setPanelAnchPositionAndView();

    private void onStartShowingBoosters()
    {
        foreach (var button in _boosterButtons)
            button.init(button.type);
    }
}
