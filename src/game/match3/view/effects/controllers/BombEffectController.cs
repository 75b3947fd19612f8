/*
 * Starts a bomb's effect on its cell; activate reads from the piece whether it is a double, while
 * explode lets the caller decide.
 */
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Effects.Controllers;

/// <summary>Shows a bomb, or two that go off as one.</summary>
public sealed class BombEffectController(EffectCreationHelper effects) : BaseBonusEffectController(effects)
{
    /// <summary>
    /// The targets aren't used. A cell without a piece counts as a single bomb.
    /// </summary>
    public override void activate(Cell cellWithBonusToActivate, List<Cell> targetCells, Action? onComplete) =>
        explode(cellWithBonusToActivate, cellWithBonusToActivate.entity?.doubleBonusType == DoubleBonusTypes.BOMB_BOMB, onComplete);

    public void explode(Cell bombCell, bool isDouble, Action? onComplete = null)
    {
        var effect = effects.create<BombDestroyEffect>();
        effect.cellForEffect = bombCell;
        effect.isDouble = isDouble;
        effect.onComplete = onComplete;
        effect.initialize();
        effect.apply();
    }
}
