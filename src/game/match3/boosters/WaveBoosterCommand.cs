using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Boosters;

/// <summary>A booster that runs along a line of cells. Nobody owns one yet, so a use of it fails.</summary>
public abstract class WaveBoosterCommand(InGameBoosterTypes boosterType) : BaseCommand
{
    /// <summary>The booster, the touched cell and the cell that was hit.</summary>
    public event Action<InGameBoosterTypes, Cell, Cell>? onCellDamaged;

    /// <summary>The same, before the cell is hit.</summary>
    public event Action<InGameBoosterTypes, Cell, Cell>? onCellAboutToBeDamaged;

    protected override void executeExt(object? data, Success success) => success(new InGameBoosterCommandReturnValue(false, boosterType));

    protected void raiseCellAboutToBeDamaged(Cell touchedCell, Cell hitCell) => onCellAboutToBeDamaged?.Invoke(boosterType, touchedCell, hitCell);

    protected void raiseCellDamaged(Cell touchedCell, Cell hitCell) => onCellDamaged?.Invoke(boosterType, touchedCell, hitCell);
}
