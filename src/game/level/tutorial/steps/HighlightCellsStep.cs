using Velmora.Game.Match3.Model;

namespace Velmora.Game.Level.Tutorial.Steps;

/// <summary>Points out cells until the player taps.</summary>
public sealed class HighlightCellsStep(TutorialStepDependencyInjector level, List<Cell> cellsToHighlight) : BaseTutorialStep
{
    /// <summary>By then the mask has faded.</summary>
    private const float DelayToHideHighlight = 0.33f;

    public override void start()
    {
        level.tutorialManager.assignOnTutorialPopupClick(onClick);
        level.cellsHighlighter.highlightCells(cellsToHighlight);
        level.gamefieldLocker.lockAllCells();
    }

    public void onClick() => stepCompleted();

    public override void stepCompleted()
    {
        level.tutorialManager.unassignOnTutorialPopupClick(onClick);
        level.cellsHighlighter.disableHighlight();
        level.gamefieldLocker.unlockAllCells();
        World.current.delays.add(DelayToHideHighlight, true, complete);
    }

    public override List<Cell> getHighlightedCells() => cellsToHighlight;
}
