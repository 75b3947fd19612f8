using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Ui.Level.Tutorial.Steps;

/// <summary>The player uses the booster that he holds on one of the open cells.</summary>
public sealed class InGameBoosterUseTutorialStep(TutorialStepDependencyInjector level, InGameBoosterTypes type, List<Cell> cellsToHighlight) : BaseTutorialStep
{
    public bool isCompleted { get; private set; }

    public override void start()
    {
        level.gamefieldLocker.lockAllCellsExcept(cellsToHighlight);
        level.cellsHighlighter.highlightCells(cellsToHighlight);
        level.levelController.checkInGameBoosterTutorialStep += onUseBooster;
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
        destroy();
        isCompleted = true;
        complete();
    }

    public override void destroy() => level.levelController.checkInGameBoosterTutorialStep -= onUseBooster;

    public bool isTapOnHighlightedCell(Cell cell) => cellsToHighlight.Exists(open => open.positionInModel == cell.positionInModel);
}
