using Velmora.Game.Economy;

namespace Velmora.Game.Tracking;

/// <summary>Under which names currencies are reported.</summary>
public static class TrackingUtils
{
    public static Tracking getTrackingSpentType(CurrencyTypes currency) => currency switch
    {
        CurrencyTypes.COINS => Tracking.COINS_SPENT,
        CurrencyTypes.CRYSTALS => Tracking.CRYSTALS_SPENT,
        CurrencyTypes.TICKETS => Tracking.TICKETS_SPENT,
        CurrencyTypes.BONUS_CREDITS => Tracking.BONUS_CREDITS_SPENT,
        CurrencyTypes.ANIMATION_CREDITS => Tracking.ANIMATION_CREDITS_SPENT,
        _ => throw unknown(currency),
    };

    public static Tracking getCurrencyChanged(CurrencyTypes currency) => currency switch
    {
        CurrencyTypes.COINS => Tracking.COINS_CHANGED,
        CurrencyTypes.CRYSTALS => Tracking.CRYSTALS_CHANGED,
        CurrencyTypes.TICKETS => Tracking.TICKETS_CHANGED,
        CurrencyTypes.BONUS_CREDITS => Tracking.BONUS_CREDITS_CHANGED,
        CurrencyTypes.ANIMATION_CREDITS => Tracking.ANIMATION_CREDITS_CHANGED,
        _ => throw unknown(currency),
    };

    private static ArgumentException unknown(CurrencyTypes currency) => new($"Unknown currency type : {currency}");
}
