using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Boosters;

/// <summary>Tells of every cell that a train or a firework hits: the booster, the touched cell and the hit one.</summary>
public interface IIngameBoosterDamageMonitor
{
    event Action<InGameBoosterTypes, Cell, Cell>? onCellDamaged;

    event Action<InGameBoosterTypes, Cell, Cell>? onCellAboutToBeDamaged;
}
