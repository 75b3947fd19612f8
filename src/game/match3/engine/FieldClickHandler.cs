using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>Keeps the selected cell and decides what a touch on the field asks for.</summary>
public sealed class FieldClickHandler
{
    private static readonly GridPosition TAP = (0, 0);

    private Cell? _selectedCell;
    private bool _clickBlocked;

    /// <summary>Raised whenever the field is blocked or freed.</summary>
    public event Action<bool>? changeFieldBlockerFlag;

    /// <summary>A swap of two cells, or a tapped bonus when there is no second one.</summary>
    public event Action<Cell, Cell?>? onStartSwitchingProcess;

    /// <summary>A swipe from a cell.</summary>
    public event Action<Cell, GridPosition>? onStartSwitchingProcessWithDirection;

    /// <summary>A touch was refused, or aimed at what cannot be swapped.</summary>
    public event Action<Cell, GridPosition>? onSwitchBlocked;

    /// <summary>A cell was touched while none was selected.</summary>
    public event Action<Cell>? onFirstTouch;

    /// <summary>The piece of the cell answers the touch.</summary>
    public event Action<Cell>? onTapResponse;

    /// <summary>While a tester has set it, it gets the taps, and swipes do nothing.</summary>
    public Action<Cell>? changeEntity { get; set; }

    /// <summary>Takes one touch: a tap, or a swipe in one of the four directions.</summary>
    public void handleClick(Cell touchedCell, GridPosition direction, bool doubleClickDisabled)
    {
        // The piece that was selected may have made way for one that can't be picked.
        if (_selectedCell?.entity?.hasAnyModifier() == true || _selectedCell?.isBlockByCellModifier() == true)
            deselectSelectedCell();
        if (_selectedCell == null)
            onFirstTouch?.Invoke(touchedCell);
        if (isClickBlocked(touchedCell))
        {
            onSwitchBlocked?.Invoke(touchedCell, direction);
            return;
        }
        if (changeEntity != null)
        {
            deselectSelectedCell();
            if (direction == TAP)
                changeEntity(touchedCell);
        }
        else if (direction != TAP)
        {
            deselectSelectedCell();
            onStartSwitchingProcessWithDirection?.Invoke(touchedCell, direction);
        }
        else if (_selectedCell == null)
        {
            setTouchedCellAsSelected(touchedCell);
        }
        else if (touchedCell == _selectedCell)
        {
            doubleTapOnSameCell(_selectedCell, doubleClickDisabled);
        }
        else
        {
            tapOnNextCell(_selectedCell, touchedCell);
        }
    }

    public void changeClickBlockingState(bool isBlocking)
    {
        _clickBlocked = isBlocking;
        changeFieldBlockerFlag?.Invoke(isBlocking);
    }

    public bool getClickBlockingState() => _clickBlocked;

    public void deselectSelectedCell()
    {
        _selectedCell?.setSelected(false);
        _selectedCell = null;
    }

    private bool isClickBlocked(Cell touchedCell)
    {
        if (touchedCell.getBlockStatus(BlockPurpose.FALLING) || touchedCell.getBlockStatus(BlockPurpose.SWITCHING)
            || touchedCell.getBlockStatus(BlockPurpose.MATCHING))
            return true;
        var entity = touchedCell.entity;
        if (entity != null && entity.isBlockedForActionWithoutNullCheck() || _selectedCell == null && entity == null)
            return true;
        return _clickBlocked || touchedCell.isBlockByCellModifier() || entity != null && entity.hasAnyModifier();
    }

    private void doubleTapOnSameCell(Cell cell, bool doubleClickDisabled)
    {
        if (!doubleClickDisabled && cell.hasBonus() && !cell.hasBonusOfType(BonusTypes.RAINBOW))
            onStartSwitchingProcess?.Invoke(cell, null);
        else if (cell.hasEntity())
            onTapResponse?.Invoke(cell);
        deselectSelectedCell();
    }

    private void tapOnNextCell(Cell selected, Cell touchedCell)
    {
        if (!selected.isNonDiagonalNeighboarOf(touchedCell))
        {
            if (touchedCell.isBlockByCellModifier() || !touchedCell.hasEntity())
                return;
            deselectSelectedCell();
            setTouchedCellAsSelected(touchedCell);
            return;
        }
        var canMove = touchedCell.hasEntity() || selected.hasBonus() || selected.entity is { } entity && entity.canShuffle();
        if (canMove)
            onStartSwitchingProcess?.Invoke(selected, touchedCell);
        deselectSelectedCell();
        if (canMove && touchedCell.isCellObstacleToSwitch())
            onSwitchBlocked?.Invoke(selected, TAP);
    }

    private void setTouchedCellAsSelected(Cell cell)
    {
        _selectedCell = cell;
        cell.setSelected(true);
        if (cell.hasEntity())
            onTapResponse?.Invoke(cell);
    }
}
