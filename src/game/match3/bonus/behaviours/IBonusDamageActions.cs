using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus.Behaviours;

/// <summary>Tells of each cell that a bonus strikes: the kind of bonus, its cell, and the struck one.</summary>
public interface IBonusDamageActions
{
    event Action<BonusTypes, Cell, Cell>? onCellDamaged;

    event Action<BonusTypes, Cell, Cell>? onCellAboutToBeDamaged;
}
