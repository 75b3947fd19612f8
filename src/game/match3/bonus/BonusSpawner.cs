using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus;

/// <summary>Puts bonuses into cells. They wait there for the player.</summary>
public sealed class BonusSpawner(ILevelController controller)
{
    public void spawnBonuses(Cell cellForBonus, BonusTypes bonusType, Action? complete)
    {
        cellForBonus.entity ??= controller.entityPool.createEntity(cellForBonus, EntityTypes.BONUS, (int)bonusType);
        controller.entityPool.tryToModifyCellEntityAsBonus(cellForBonus, (int)bonusType);
        controller.bonusView?.showBonusCreated(cellForBonus);
        complete?.Invoke();
    }
}
