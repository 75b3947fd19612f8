/*
 * Builds a rainbow's effect, hangs a beam and, where a pool exists, a burst for each accepted
 * target on it, and then starts the whole. The additional effects must be in place before
 * applyEffect. Beams report their landing through one shared delegate, which raises
 * onBeamReachedDestination.
 */
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Effects.Controllers;

/// <summary>Shows a rainbow, with a beam to each piece that it strikes. Each beam leaves at a moment of its own.</summary>
public sealed class RainbowEffectController : BaseBonusEffectController
{
    private readonly RainbowEffectsPool _effectPools;
    private readonly Action _raiseBeamReachedDestination;

    public RainbowEffectController(EffectCreationHelper effects, RainbowEffectsPool effectPools) : base(effects)
    {
        _effectPools = effectPools;
        // Reads the event only when a beam lands, so handlers added after the constructor are
        // called too.
        _raiseBeamReachedDestination = () => onBeamReachedDestination?.Invoke();
    }

    public event Action? onBeamReachedDestination;

    public override void activate(Cell cellWithBonusToActivate, List<Cell> targetCells, Action? onComplete)
    {
        // Without an effect for the cell nothing is shown, and onComplete isn't called.
        if (effects.createEffectByType(cellWithBonusToActivate) is not { } rainbow)
            return;
        foreach (var target in targetCells)
            if (target != cellWithBonusToActivate && conditionsToSpawnEffect(target))
                addBeam(rainbow, cellWithBonusToActivate, target);
        rainbow.onComplete = onComplete;
        rainbow.applyEffect();
    }

    /// <summary>
    /// Gems and balls pass, and a bonus only if it isn't immune to damage; an empty cell fails,
    /// which lets addBeam rely on the entity.
    /// </summary>
    private static bool conditionsToSpawnEffect(Cell target) =>
        target.entity is { entityType: EntityTypes.GEM or EntityTypes.BALL }
            or { entityType: EntityTypes.BONUS, behaveComponent.isImmuneForDamage: false };

    private void addBeam(GameFieldEffect rainbow, Cell rainbowCell, Cell target)
    {
        var beam = effects.create<RainbowBeamEffect>();
        beam.startingBeamCell = rainbowCell;
        beam.destinationBeamCell = target;
        beam.modifier = "gem";
        beam.delay = World.current.looks.range(0, AnimationParameters.RAINBOW_BEAM_MAX_DELAY);
        beam.onReachedDestination = _raiseBeamReachedDestination;
        beam.initialize();
        rainbow.addAdditionalEffect(beam);

        var piece = target.entity!;
        // A ball uses the ball pools and a gem its own colour; a bonus asks for NONE.
        var bursts = piece.isBall()
            ? _effectPools.getPoolForBall(piece.gemColor)
            : _effectPools.getPoolForGem(piece.isGem() ? piece.gemColor : GemColors.NONE);
        // The burst gets the delay of its beam, so the two stay in step; a missing pool leaves the
        // beam alone.
        if (bursts != null)
            rainbow.addAdditionalEffect(
                GemRainbowDestroyEffect.create(effects, target, beam.delay, AnimationParameters.RAINBOW_DESTROY_EFFECT_LIFETIME, bursts));
    }
}
