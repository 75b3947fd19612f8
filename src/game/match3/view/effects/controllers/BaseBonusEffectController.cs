/*
 * Reduces the call with a single target to the one with a list, so a derived controller must
 * implement only the latter.
 */
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Effects.Controllers;

/// <inheritdoc cref="IBonusEffectController"/>
public abstract class BaseBonusEffectController(EffectCreationHelper effects) : IBonusEffectController
{
    protected EffectCreationHelper effects { get; } = effects;

    /// <summary>
    /// Virtual, because a controller may handle the single target itself.
    /// </summary>
    public virtual void activate(Cell cellWithBonusToActivate, Cell targetCell, Action? onComplete) =>
        activate(cellWithBonusToActivate, [targetCell], onComplete);

    public abstract void activate(Cell cellWithBonusToActivate, List<Cell> targetCells, Action? onComplete);
}
