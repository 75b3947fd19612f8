using Velmora.Game.Content.Parameters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus;

/// <summary>Marks bonuses to go off because something has hit them.</summary>
public sealed class BonusActivator(ILevelController levelController)
{
    private readonly int _steps = levelController.gameParameters.getIntValue(GameParametersKeys.STEPS_TO_ACTIVATE_BONUS_BY_ANOTHER_BONUS);

    /// <summary>Marks the bonus of a cell. One that is hidden, fresh, marked already or falling is left alone.</summary>
    public void activateBonusByBonus(Cell targetCell)
    {
        if (!targetCell.hasBonus() || targetCell.isHidden())
            return;
        var bonus = targetCell.entity!;
        if (bonus.behaveComponent.isImmuneForDamage || bonus.behaveComponent.isFalling || bonus.isBonusActive)
            return;
        bonus.stepsToActivate = _steps;
        bonus.isBonusActive = true;
    }
}
