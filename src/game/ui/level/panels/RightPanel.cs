using Velmora.Game.Match3.Boosters;
using Velmora.Game.Ui.Level.Tutorial.Steps;

namespace Velmora.Game.Ui.Level.Panels;

/// <summary>The panel with the boosters that help during a level.</summary>
public sealed class RightPanel : Component
{
    [Field] private SidePanelsPositioning? _panelPositor;

    private IReadOnlyList<InGameBoosterButton> buttons => sceneObject.getAllInChildren<InGameBoosterButton>(includeInactive: true);

    public SidePanelsPositioning panelPositor => _panelPositor ??= get<SidePanelsPositioning>()!;

    public void init() => get<InGameBooserButtonsStateController>()?.Init(buttons);

    /// <summary>After the win no booster can be used.</summary>
    public void winFlowStarted()
    {
        foreach (var button in buttons)
            button.onClickBlockedFlagChanged(true);
    }

    /// <summary>During a lesson only the booster that it is about can be pressed.</summary>
    public void onTutorialStepStarted(ITutorialStep? step)
    {
        var taught = (step as InGameBoosterSelectTutorialStep)?.type;
        foreach (var button in buttons)
            button.setButtonState(button.type == taught);
    }

    public void onTutorialStepEnded()
    {
        foreach (var button in buttons)
            button.setButtonState(true);
    }

    public void setPanelAnchPositionAndView() => panelPositor.setPanelAnchPositionAndView();
}
