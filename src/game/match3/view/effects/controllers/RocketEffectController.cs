/*
 * Starts the rocket effect for one fixed line type; activate takes the combination from the piece,
 * while launch gets it from the caller.
 */
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Effects.Controllers;

/// <summary>Shows the rockets of a bonus setting out.</summary>
/// <param name="effects">Of the field.</param>
/// <param name="bonusType">ROCKET_V or ROCKET_H.</param>
public sealed class RocketEffectController(EffectCreationHelper effects, BonusTypes bonusType) : BaseBonusEffectController(effects)
{
    /// <summary>
    /// RocketDestroyEffect compares this name with ROCKET_V to choose its line: ROCKET_V alone
    /// sends rockets to (0, 1) and (0, -1).
    /// </summary>
    private readonly string _name = bonusType.ToString();

    public override void activate(Cell cellWithBonusToActivate, List<Cell> targetCells, Action? onComplete) =>
        launch(cellWithBonusToActivate, cellWithBonusToActivate.entity?.doubleBonusType ?? DoubleBonusTypes.NONE, onComplete);

    /// <summary>
    /// The combination is a parameter because the rocket's cell may not hold it.
    /// </summary>
    public void launch(Cell rocketCell, DoubleBonusTypes doubleBonusType, Action? onComplete = null)
    {
        var effect = effects.create<RocketDestroyEffect>();
        effect.name = _name;
        effect.doubleBonusType = doubleBonusType;
        effect.cellForEffect = rocketCell;
        effect.onComplete = onComplete;
        effect.initialize();
        effect.applyEffect();
    }
}
