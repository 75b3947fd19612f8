namespace Velmora.Game.Tracking.State;

/// <summary>The latest movements of the currencies.</summary>
public sealed class TrackingCurrencyData : ITrackingData
{
    /// <summary>What was paid for.</summary>
    public string? source;

    public int coinsSpent, coinsGained, coinsBalance;
    public int crystalsSpent, crystalsGained, crystalsBalance;
    public int ticketsSpent, ticketsGained, ticketsBalance;
    public int bonusCreditsSpent, bonusCreditsBalance;
    public int animationCreditsSpent, animationCreditsBalance;
    public CurrencySpentReason currencySpentReason;
    public CurrencyGainedSource currencyGainedSource;
    public PurchaseEventAdditionalData? additionalData;

    /// <summary>The balances of coins and crystals stay, and so do the reasons.</summary>
    public void reset()
    {
        coinsSpent = coinsGained = crystalsSpent = crystalsGained = 0;
        ticketsSpent = ticketsGained = ticketsBalance = 0;
        bonusCreditsSpent = bonusCreditsBalance = animationCreditsSpent = animationCreditsBalance = 0;
    }
}
