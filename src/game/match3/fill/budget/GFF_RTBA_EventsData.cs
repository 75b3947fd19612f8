namespace Velmora.Game.Match3.Fill.Budget;

/// <summary>What is remembered of the player's luck. Dates are local time in ticks, 0 when there has been none.</summary>
public sealed class GFF_RTBA_EventsData
{
    /// <summary>The level started last.</summary>
    public int currLevelId;

    public int looseInARow;
    public int winsInARow;
    public float currLevelCoinsSpent;

    /// <summary>Whether the player has ever paid with real money.</summary>
    public bool isPlayerPurchasing;

    public long dateOfLastInAppPurchase;
    public long dateOfCurrLevelStart;

    /// <summary>The time between the last two level starts.</summary>
    public long differenceBetweenLevelsStart;

    public int additionalMovesBuyedOnLevel;

    /// <summary>Tries for which a paying player is spared every penalty. It can sink below 0.</summary>
    public int playTriesWithoutPenaltiesAfterBuyForRealMoney;
}
