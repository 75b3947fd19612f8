/*
 * Rebuilds the label each frame from the history that the level's refill keeps, turning its stored
 * time stamps into text through hoursSince.
 */
using static Velmora.Game.Debug.DebugActions;

namespace Velmora.Game.Debug.Fill;

/// <summary>Writes what the refill knows of the player into the label on its object.</summary>
public sealed class TestLevelAndPlayerDataPanel : Component
{
    protected override void onFrame()
    {
        // Without a level, a manager or a history, the label keeps its last text.
        if (level?.howFillTheFieldDecisionMaker.rtba_Manager?.getLevelAndPlayerData() is not { } history)
            return;
        get<Label>()?.text = $"""
            Level: {history.currLevelId}
            Attempts: {history.looseInARow}
            Coins spent: {history.currLevelCoinsSpent}
            Level start, hours: {hoursSince(history.dateOfCurrLevelStart)}
            Purchasing: {history.isPlayerPurchasing}
            Last purchase, hours: {hoursSince(history.dateOfLastInAppPurchase)}
            """;
    }

    /// <summary>
    /// Stamps have to be local ticks, since they are subtracted from localNow; 0 stands for no such
    /// event.
    /// </summary>
    private static string hoursSince(long localTicks) =>
        localTicks == 0 ? "NEVER" : $"{new TimeSpan(World.current.clock.localNow.Ticks - localTicks).Hours}  Ago";
}
