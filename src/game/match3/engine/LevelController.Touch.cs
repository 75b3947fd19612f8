using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>The way of a touch from a cell to the turn loop.</summary>
public sealed partial class LevelController
{
    /// <summary>Takes a touch on the field: a tap, or a swipe in one of the four directions.</summary>
    public void cellTouchHandler(Cell touchedCell, GridPosition direction)
    {
        if (currentStatus == SessionStatus.WIN || !levelModel.isFieldCreated)
            return;
        if (gamefieldLocker.isCellLocked(touchedCell))
            switchView?.showWrongSwitch(touchedCell, direction);
        else
            fieldClicklHandler.handleClick(touchedCell, direction, doubleClickLocker.isCellLocked(touchedCell));
    }

    /// <summary>A swipe: finds the other cell and sees whether the piece can go there at all.</summary>
    private void startSwitchingProcess(Cell selectedCell, GridPosition direction)
    {
        var destination = levelModel.getCell(selectedCell.positionInModel + direction);
        if (destination == null || destination.isCellObstacleToSwitch() || CommonUseMethods.isWallOnPath(selectedCell, destination)
            || selectedCell.hasKey() || destination.hasKey()
            || destination.hasEntity() && (gamefieldLocker.isCellLocked(destination) || destination.hasEntityModifier()))
            switchView?.showWrongSwitch(selectedCell, direction);
        else if (selectedCell.hasEntity() || destination.hasEntity())
            startSwitchingProcess(selectedCell, destination);
    }

    private void startSwitchingProcess(Cell selectedCell, Cell? destinationCell)
    {
        checkPlayersFirstMove();
        commandFlowController.switchEntities(selectedCell, destinationCell);
    }
}
