using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Pies;

/// <summary>Tells of every cell that an eaten pie strikes: always PIE, the cell of the pie and the struck one.</summary>
public interface IPieDamageMonitor
{
    event Action<CellModifierTypes, Cell, Cell>? onCellDamaged;

    event Action<CellModifierTypes, Cell, Cell>? onCellAboutToBeDamaged;
}
