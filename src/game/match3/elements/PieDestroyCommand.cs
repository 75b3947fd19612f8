using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements;

/// <summary>Deals with an eaten pie. Levels have no pies yet, so nothing is struck.</summary>
public class PieDestroyCommand : BaseCommand
{
    /// <summary>The kind of element, the cell of the pie and the cell that it struck.</summary>
    public event Action<CellModifierTypes, Cell, Cell>? onCellDamaged;

    /// <summary>The same, before the cell is struck.</summary>
    public event Action<CellModifierTypes, Cell, Cell>? onCellAboutToBeDamaged;

    protected override void executeExt(object? data, Success success) => success(null);

    protected void raiseCellAboutToBeDamaged(Cell pieCell, Cell reachedCell) =>
        onCellAboutToBeDamaged?.Invoke(CellModifierTypes.PIE, pieCell, reachedCell);

    protected void raiseCellDamaged(Cell pieCell, Cell reachedCell) => onCellDamaged?.Invoke(CellModifierTypes.PIE, pieCell, reachedCell);
}
