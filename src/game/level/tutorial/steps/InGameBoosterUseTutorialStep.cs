using Velmora.Game.Level.Boosters;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Level.Tutorial.Steps;

/// <summary>The player uses the booster that he holds on one of the open cells.</summary>
public sealed class InGameBoosterUseTutorialStep(
    TutorialStepDependencyInjector level, InGameBoosterTypes type, List<Cell> cellsToHighlight) : BaseTutorialStep
{
    private bool _isStarted;

    public InGameBoosterTypes type { get; } = type;

    public bool isCompleted { get; private set; }

    /// <summary>Whether the lesson is on the screen and waits for the player.</summary>
    public bool isWaiting => _isStarted && !isCompleted;

    public override bool isPossible => level.canTeach(type) && findUse() != null;

    public override void start()
    {
        _isStarted = true;
        level.gamefieldLocker.lockAllCellsExcept(cellsToHighlight);
        level.cellsHighlighter.highlightCells(cellsToHighlight);
        level.levelController.checkInGameBoosterTutorialStep += onUseBooster;
        level.levelController.fieldBlockerFlagChanged += makeWayForShow;
        pointAtUse();
    }

    public void onUseBooster(InGameBoosterTypes usedType)
    {
        if (usedType == type)
            stepCompleted();
    }

    public override void stepCompleted()
    {
        level.gamefieldLocker.unlockAllCells();
        level.cellsHighlighter.disableHighlight();
        level.tutorialPalmController.hide();
        destroy();
        isCompleted = true;
        complete();
    }

    public override void destroy()
    {
        level.levelController.checkInGameBoosterTutorialStep -= onUseBooster;
        level.levelController.fieldBlockerFlagChanged -= makeWayForShow;
    }

    public bool isTapOnHighlightedCell(Cell cell) => cellsToHighlight.Exists(open => open.positionInModel == cell.positionInModel);

    /// <summary>A use that the booster won't refuse, as near the middle of the open cells as can be.</summary>
    public (Cell cell, Cell? destination)? findUse()
    {
        foreach (var cell in cellsToHighlight.OrderBy(one => Math.Abs(cellsToHighlight.IndexOf(one) - (cellsToHighlight.Count - 1) / 2)))
        {
            if (BoosterAim.wouldAct(type, cell))
                return (cell, null);
            if (type == InGameBoosterTypes.GLOVE && GloveChoice.findPlaces(cell)
                .Find(place => cellsToHighlight.Contains(place) && UseGloveCommand.wouldMove(cell, place)) is { } destination)
                return (cell, destination);
        }
        return null;
    }

    private void pointAtUse()
    {
        if (findUse() is not var (cell, destination))
            return;
        if (destination == null)
            level.tutorialPalmController.showTap(cell);
        else
            level.tutorialPalmController.show(cell, destination);
    }

    /// <summary>Hand and cat are gone while the booster works, and back when it was refused.</summary>
    private void makeWayForShow(bool isBoosterAtWork)
    {
        if (isBoosterAtWork)
        {
            level.tutorialPalmController.hide();
            level.tutorialManager.hidePopup();
            return;
        }
        pointAtUse();
        level.tutorialManager.showPopupForCurrentStep();
    }
}
