/*
 * Passes box, level and purchase moments on to Firebase Analytics. Each send method builds its
 * parameters at once and starts logEvent without waiting for it. logEvent waits for the dependency
 * check, then hands the event over, and does nothing where no Firebase is registered.
 */
using Velmora.Game.Tracking.Events;
using Velmora.Game.Tracking.State;

namespace Velmora.Game.Tracking.Firebase;

/// <inheritdoc cref="IFirebaseAnalyticsEventSender"/>
public sealed class FirebaseAnalyticsEventSender : IFirebaseAnalyticsEventSender
{
    public void sendFABoxUlockEvent(string? boxId) => logEvent("BOX_UNLOCKED", "boxId", boxId).forget();

    /// <summary>
    /// The values are read before any waiting, so later changes to the record don't matter. Whole
    /// numbers are cast to long and fractions to double, as IFirebase expects. Booster names count
    /// from one: the entry at index 0 becomes ingameBooster1Used.
    /// </summary>
    public void sendFALevelEvent(TrackingComplexLevelData level, LevelEvent levelEvent) => logEvent("level_end",
    [
        ("status", (long)levelEvent.levelStatus),
        ("duration", (double)level.playTime),
        ("movesLeft", (long)level.totalMovesLeft),
        ("goal1left", (double)level.target1Percentage),
        ("goal2left", (double)level.target2Percentage),
        .. level.inGameBoosters.Select(static (count, type) => ($"ingameBooster{type + 1}Used", (object?)(long)count)),
        ("level", (long)level.index),
        ("version", (long)level.levelVersion),
    ]).forget();

    public void sendFAPurchaseEvent(TrackingIAPData iapData) =>
        logEvent("purchase", [("source", (long)iapData.source), ("productId", iapData.productId)]).forget();

    public Task logEvent(string name, string parameterName, string? parameterValue) => logEvent(name, [(parameterName, parameterValue)]);

    public async Task logEvent(string eventName, IReadOnlyList<(string name, object? value)> parameters)
    {
        // Nobody awaits the result of the send methods, so failures are caught and logged here.
        try
        {
            await FirebaseDependenciesResolver.awaitDependenciesResolution();
            FirebaseDependenciesResolver.firebase?.logEvent(eventName, parameters);
        }
        catch (Exception error)
        {
            Log.error("[FirebaseAnalyticsEventSender] error with firebase log event " + error.Message);
        }
    }
}
