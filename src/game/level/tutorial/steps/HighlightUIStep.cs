using Velmora.Game.Match3.Boosters;

namespace Velmora.Game.Level.Tutorial.Steps;

/// <summary>Points out a part of the screen until the player taps.</summary>
public sealed class HighlightUIStep(TutorialStepDependencyInjector level, HighlightUIStep.UI uielementToHighlight) : BaseTutorialStep
{
    public enum UI
    {
        MOVE_COUNTER = 0,
        HAMMER = 1,
        TARGETS = 2,
    }

    /// <summary>Whether that part stands left of the field.</summary>
    public bool isAtLeft => uielementToHighlight != UI.HAMMER;

    public override void start()
    {
        switch (uielementToHighlight)
        {
            case UI.MOVE_COUNTER:
                level.tutorialUIHighligher?.highlightMoveCounter();
                break;
            case UI.HAMMER:
                level.tutorialBoosterHighligher?.highlightBooster(InGameBoosterTypes.HAMMER);
                break;
            case UI.TARGETS:
                level.tutorialUIHighligher?.highlightTargets();
                break;
        }
        level.tutorialManager.assignOnTutorialPopupClick(onUIClick);
    }

    public void onUIClick() => stepCompleted();

    public override void stepCompleted()
    {
        level.tutorialUIHighligher?.hideAll();
        level.tutorialBoosterHighligher?.hideAll();
        level.tutorialManager.hidePopup();
        level.tutorialManager.unassignOnTutorialPopupClick(onUIClick);
        complete();
    }
}
