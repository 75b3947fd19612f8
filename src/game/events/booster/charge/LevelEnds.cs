/*
 * Registers one listener for completion, failure and exit alike, so the charge reset, the payout's
 * cancellation and the tracking counters follow the same level ends.
 */
using Velmora.Game.Core.Events;
using Velmora.Game.Match3.Engine;

namespace Velmora.Game.Events.Booster.Charge;

/// <summary>The three ways in which a level ends.</summary>
public static class LevelEnds
{
    public static void addLevelEndListener(this IEventManager eventManager, Action listener)
    {
        eventManager.addListener(GameSceneEvents.LevelCompleted, listener);
        eventManager.addListener(GameSceneEvents.LevelFailed, listener);
        eventManager.addListener(GameSceneEvents.LevelExit, listener);
    }
}
