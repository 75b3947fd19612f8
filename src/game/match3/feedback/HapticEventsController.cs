/*
 * Translates game events into haptic effects. Nearly all methods end in invoke, which looks up the
 * effect for an event type and plays it if there is one. Button releases and rocket hits first
 * pass isDue, which drops those that follow too closely. The rainbow methods also store a number
 * of targets, which can be asked for through getRainbowTargetsCount.
 */
using Velmora.Game.Core.Haptics;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Feedback;

/// <inheritdoc cref="IHapticEventsController"/>
public sealed class HapticEventsController(IHapticEffectPlayer hapticEffectPlayer, HapticEffectsProvider hapticEffectsProvider)
    : IHapticEventsController
{
    private const double SECONDS_BETWEEN_BUTTONS = 0.1;
    private const double SECONDS_BETWEEN_ROCKET_HITS = 0.01;

    /// <summary>
    /// Written by both rainbow methods, so it holds the count of whichever was called last, and 0
    /// before that.
    /// </summary>
    private int _rainbowTargetsCount;
    /// <summary>
    /// Kept apart from the time of the rocket hits, so that neither kind of event holds up the
    /// other.
    /// </summary>
    private double _lastButtonReleasedTime;
    private double _lastCellDamagedByRocketTime;

    public void onButtonPressed() => invoke(HapticEventType.ButtonPressed);

    public void onButtonReleased()
    {
        // Presses aren't limited, only releases.
        if (isDue(ref _lastButtonReleasedTime, SECONDS_BETWEEN_BUTTONS))
            invoke(HapticEventType.ButtonReleased);
    }

    public void onTogglePressed() => invoke(HapticEventType.TogglePressed);

    public void onToggleReleased() => invoke(HapticEventType.ToggleReleased);

    public void onCurrencyLanded() => invoke(HapticEventType.CurrencyLanded);

    public void onBoosterLanded() => invoke(HapticEventType.BoosterLanded);

    public void onBoosterLandedOnDailyLuck() => invoke(HapticEventType.BoosterLandedOnDailyLuck);

    public void onStarsEventStarLanded() => invoke(HapticEventType.StarsEventStarLanded);

    /// <summary>
    /// Two bombs together have an effect of their own; all other explosion types share the plain
    /// one.
    /// </summary>
    public void onBombExploded(EntityExplosionTypes explostionType) =>
        invoke(explostionType == EntityExplosionTypes.BOMB_BOMB ? HapticEventType.BombBombExploaded : HapticEventType.BombExploaded);

    public void onRocketLaunched() => invoke(HapticEventType.RocketLaunched);

    public void onGliderRocketExploded() => invoke(HapticEventType.GliderRocketExploded);

    public void onGliderBombExploded() => invoke(HapticEventType.GliderBombExploded);

    public void onCombinationAssembled(Combination? combination)
    {
        // Without a combination nothing is played. SIMPLE gets the light event type, and any other
        // bonus type the advanced one.
        if (combination != null)
            invoke(combination.type == BonusTypes.SIMPLE
                ? HapticEventType.SimpleCombinationAssembled
                : HapticEventType.AdvancedCombinationAssembled);
    }

    public void onEntityDamaged() => invoke(HapticEventType.EntityDamaged);

    public void onEntityDestroyed() => invoke(HapticEventType.EntityDestroyed);

    public void onCellDamagedByRocket()
    {
        // A rocket can hit several cells in quick succession; hits less than 0.01 seconds after
        // the last one played are dropped.
        if (isDue(ref _lastCellDamagedByRocketTime, SECONDS_BETWEEN_ROCKET_HITS))
            invoke(HapticEventType.CellDamagedByRocket);
    }

    public void onWinFlowTransfomMovesToBonuses() => invoke(HapticEventType.WinFlowTransfomMovesToBonuses);

    public void onEventProgressItemCollected() => invoke(HapticEventType.EventProgressItemCollected);

    public void onCollectRewardAfterCompleteEventHitInPlayButton() =>
        invoke(HapticEventType.CollectRewardAfterCompleteEventHitInPlayButton);

    public void invoke(HapticEventType eventType)
    {
        // An event type for which the provider has no effect passes silently.
        if (hapticEffectsProvider.tryToGetEffect(eventType, out var effect))
            hapticEffectPlayer.play(effect);
    }

    public void rainbowDestroyedEntities(int count)
    {
        // Stored before the effect starts, so that whoever asks for the count while it is being
        // played gets the new one.
        _rainbowTargetsCount = count;
        invoke(HapticEventType.RainbowDestroyedEntities);
    }

    public void rainbowTargetedEntities(int count)
    {
        _rainbowTargetsCount = count;
        invoke(HapticEventType.RainbowTargetedEntities);
    }

    public void onTwoRanbowMergedSuperExplosion() => invoke(HapticEventType.TwoRanbowMergedSuperExplosion);

    /// <summary>
    /// Reading doesn't reset the count; it stays until the next rainbow event.
    /// </summary>
    public int getRainbowTargetsCount() => _rainbowTargetsCount;

    public void rainbowBeamTouchedTarget() => invoke(HapticEventType.RainbowBeamTouchedTarget);

    /// <summary>
    /// Tells whether the pause since the last accepted call is over, and if so starts a new one. A
    /// refused call leaves the time alone, so a steady stream still gets through: with a pause of
    /// 0.1 and calls at 5.00, 5.06 and 5.11, the first and third pass, as the third is measured
    /// from 5.00.
    /// </summary>
    private static bool isDue(ref double last, double pause)
    {
        // Real time, in seconds, like the pauses it is compared with.
        var now = World.current.clock.realTime;
        if (now - last < pause)
            return false;
        last = now;
        return true;
    }
}
