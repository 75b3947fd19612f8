using Velmora.Game.Match3.Bonus.Behaviours;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus;

/// <summary>Listens to all bonuses of one level, each from its beginning to its end.</summary>
public sealed class BonusDamageMonitor : IBonusDamageMonitor
{
    public event Action<BonusTypes, Cell, Cell>? onCellDamaged;
    public event Action<BonusTypes, Cell, Cell>? onCellAboutToBeDamaged;

    public BonusDamageMonitor(ILevelController levelController)
    {
        var runner = levelController.commandRunner.getCommand<PConvertAndExplodeCommand>().bonusBehaviourRunner;
        runner.onBehaviourCreated += behaviour =>
        {
            if (behaviour is not IBonusDamageActions bonus)
                return;
            bonus.onCellDamaged += raiseCellDamaged;
            bonus.onCellAboutToBeDamaged += raiseCellAboutToBeDamaged;
        };
        runner.onBehaviourRemoved += behaviour =>
        {
            if (behaviour is not IBonusDamageActions bonus)
                return;
            bonus.onCellDamaged -= raiseCellDamaged;
            bonus.onCellAboutToBeDamaged -= raiseCellAboutToBeDamaged;
        };
    }

    private void raiseCellDamaged(BonusTypes type, Cell bonus, Cell hit) => onCellDamaged?.Invoke(type, bonus, hit);

    private void raiseCellAboutToBeDamaged(BonusTypes type, Cell bonus, Cell hit) => onCellAboutToBeDamaged?.Invoke(type, bonus, hit);
}
