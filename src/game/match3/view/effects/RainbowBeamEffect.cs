/*
 * Draws a beam from one cell to another and starts the blast on the struck piece. The creator sets
 * both cells and the delay, then calls initialize, which takes the beam's instance from the pool.
 * From then on onFrame moves the beam's head by age, and at the first frame past the flight time
 * it calls land once.
 */
using System.Numerics;
using Velmora.Game.Core.Haptics;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Pieces;
using static Velmora.Game.Match3.Engine.AnimationParameters;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>A ray shoots from a rainbow to a piece and holds it. Each leaves at its own moment, and all go out together.</summary>
public sealed class RainbowBeamEffect : GameFieldEffect
{
    private const float FADE_TIME = 0.15f;

    private bool _hasLanded;

    public Cell startingBeamCell { get; set; } = null!;

    public Cell destinationBeamCell { get; set; } = null!;

    /// <summary>Seconds until it leaves.</summary>
    public float delay { get; set; }

    public Action? onReachedDestination { get; set; }

    public override void initialize(Transform? parent = null)
    {
        // The delay is left out on purpose: a beam that leaves later holds its piece for a shorter
        // time, so beams started together end together.
        globalEffectLifetime = RAINBOW_BEAM_FLY_TIME + RAINBOW_BEAM_STAY_ON_ENTITY_TIME;
        instance = pool.getEffectInstanceByName(EffectNames.RAINBOW_BEAM_NAME);
    }

    protected override void onFrame()
    {
        if (!hasReached(delay))
            return;
        var reach = Math.Clamp((age - delay) / RAINBOW_BEAM_FLY_TIME, 0, 1);
        var head = Vector3.Lerp(startingBeamCell.position, destinationBeamCell.position, reach);
        // The last value falls from 1 to 0 over the final FADE_TIME; with 0.075 seconds left it is
        // 0.5.
        instance?.get<RainbowBeam>()!.show(startingBeamCell.position, head, age - delay,
            Math.Clamp((globalEffectLifetime - age) / FADE_TIME, 0, 1));
        if (!_hasLanded && hasReached(delay + RAINBOW_BEAM_FLY_TIME))
            land();
    }

    protected override void onRecycled()
    {
        startingBeamCell = destinationBeamCell = null!;
        onReachedDestination = null;
        delay = 0;
        _hasLanded = false;
    }

    private void land()
    {
        // Set first, so that later frames don't land again.
        _hasLanded = true;
        HapticEvents.controller?.rainbowBeamTouchedTarget();
        var target = destinationBeamCell.entity;
        // Counts from the actual age, so a late landing shortens both the trembling and the blast.
        var untilStrike = globalEffectLifetime - age + RAINBOW_BLAST_ADDITIONAL_DELAY;
        (target?.viewComponent as EntityView)?.tremble(untilStrike);
        var blast = creator.create<GameFieldEffect>();
        blast.type = Types.BLAST;
        blast.name = nameof(BonusTypes.RAINBOW);
        blast.modifier = modifier;
        blast.color = target?.gemColor ?? GemColors.NONE;
        blast.cellForEffect = destinationBeamCell;
        blast.globalEffectLifetime = untilStrike;
        blast.initialize();
        blast.simpleApplyEffect();
        onReachedDestination?.Invoke();
    }
}
