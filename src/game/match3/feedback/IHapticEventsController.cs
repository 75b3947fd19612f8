/*
 * The calls through which the game reports events that may be felt, mostly one method for each
 * kind of event. Most carry no data; the rainbow calls that take a count also set what
 * getRainbowTargetsCount returns.
 */
using Velmora.Game.Core.Haptics;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Feedback;

/// <summary>Turns what happens in the game into what the player feels.</summary>
public interface IHapticEventsController
{
    void onButtonPressed();

    /// <summary>
    /// May be called as often as releases happen; HapticEventsController drops those that come too
    /// fast.
    /// </summary>
    void onButtonReleased();

    void onTogglePressed();

    void onToggleReleased();

    void onCurrencyLanded();

    void onBoosterLanded();

    void onBoosterLandedOnDailyLuck();

    void onBombExploded(EntityExplosionTypes explostionType);

    void onRocketLaunched();

    void onGliderRocketExploded();

    void onGliderBombExploded();

    /// <summary>
    /// Null is allowed and plays nothing.
    /// </summary>
    void onCombinationAssembled(Combination? combination);

    void onEntityDamaged();

    void onEntityDestroyed();

    void onCellDamagedByRocket();

    void onWinFlowTransfomMovesToBonuses();

    void onEventProgressItemCollected();

    void onCollectRewardAfterCompleteEventHitInPlayButton();

    /// <summary>
    /// The general way in, for callers that already hold an event type; it sets no rainbow count.
    /// </summary>
    void invoke(HapticEventType eventType);

    void rainbowDestroyedEntities(int count);

    void rainbowTargetedEntities(int count);

    void onTwoRanbowMergedSuperExplosion();

    /// <summary>
    /// The count from the latest of the two calls above that take one.
    /// </summary>
    int getRainbowTargetsCount();

    void rainbowBeamTouchedTarget();
}
