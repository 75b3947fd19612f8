using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Level.Tutorial.Steps;

/// <summary>
/// The player swaps the two pieces that the hand shows him, or taps a bonus twice
/// where there is no second one. Nothing else can be moved.
/// </summary>
public sealed class SwitchEntitiesStep(TutorialStepDependencyInjector level, Cell? startCell, Cell? destinationCell,
    List<Cell> cellsToHighlight, bool showsGoals = false) : BaseTutorialStep
{
    /// <summary>By then the pieces have changed places.</summary>
    private const float delayBeforeComplete = AnimationParameters.SWITCH_ANIM_TIME;

    private float _timeToComplete;
    private bool _readyToComplete;

    public override bool isPossible
    {
        get
        {
            if (destinationCell == null)
                return startCell != null && startCell.hasBonus() && !startCell.hasBonusOfType(BonusTypes.RAINBOW);
            if (startCell?.entity == null || destinationCell.entity == null)
                return false;
            return startCell.hasBonus() || destinationCell.hasBonus()
                || makesMatch(startCell.positionInModel, destinationCell.positionInModel);
        }
    }

    public override void start()
    {
        level.tutorialPalmController.show(startCell, destinationCell);
        if (startCell != null && destinationCell != null)
        {
            level.hintSwitchEffect?.showHint(startCell, destinationCell);
            level.doubleClickLocker.lockCells([startCell, destinationCell]);
        }
        level.levelController.commandFlowController.assignOnSwitchEntities(onSwitchEntities);
        level.cellsHighlighter.highlightCells(cellsToHighlight);
        if (showsGoals)
            level.tutorialUIHighligher?.lightGoals(true);
        level.gamefieldLocker.lockAllCellsExcept([.. new[] { startCell, destinationCell }.OfType<Cell>()]);
    }

    public override void update(float dt)
    {
        if (!_readyToComplete)
            return;
        _timeToComplete += dt;
        if (_timeToComplete <= delayBeforeComplete)
            return;
        _readyToComplete = false;
        stepCompleted();
    }

    public override void stepCompleted()
    {
        level.levelController.commandFlowController.unassignOnSwitchEntities(onSwitchEntities);
        level.hintSwitchEffect?.hideHint();
        level.tutorialPalmController.hide();
        level.cellsHighlighter.disableHighlight();
        level.tutorialUIHighligher?.lightGoals(false);
        level.gamefieldLocker.unlockAllCells();
        level.doubleClickLocker.unlockAllCells();
        complete();
    }

    public override List<Cell> getHighlightedCells() => cellsToHighlight;

    public void onSwitchEntities(Cell start, Cell? destination)
    {
        if ((start != startCell || destination != destinationCell) && (start != destinationCell || destination != startCell))
            return;
        level.hintSwitchEffect?.hideHint();
        level.tutorialPalmController.hide();
        _timeToComplete = 0;
        _readyToComplete = true;
    }

    private bool makesMatch(GridPosition start, GridPosition destination) =>
        level.levelController.commandRunner.getCommand<SearchMatchesCommand>().findAllPossibleCombinations().Exists(move =>
        {
            var (from, to) = (move.getSwitchPosition(), move.getSwitchDestinationPosition());
            return from == start && to == destination || from == destination && to == start;
        });
}
