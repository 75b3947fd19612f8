using Velmora.Game.Economy;
using Velmora.Game.Economy.Rewards;

namespace Velmora.Game.Tracking;

/// <summary>Under which names currencies and their sources are reported.</summary>
public static class TrackingUtils
{
    /// <summary>NONE for rewards whose coins and crystals are reported by whoever pays them, or not at all.</summary>
    public static CurrencyGainedSource getCurrencyGainedSource(RewardTypes source) => source switch
    {
        RewardTypes.DAILY_LUCK => CurrencyGainedSource.DAILY_LUCK,
        RewardTypes.DAILY_LUCK_ADDITIONAL => CurrencyGainedSource.DAILY_LUCK_ADDITIONAL,
        RewardTypes.STARS_EVENT => CurrencyGainedSource.STARS_EVENT,
        RewardTypes.STARS_EVENT_FOR_BEGINERS => CurrencyGainedSource.STARS_EVENT_FOR_BEGINNERS,
        RewardTypes.PERFORMANCE_BONUS => CurrencyGainedSource.PERFORMANCE_BONUS,
        RewardTypes.EARLY_BIRD => CurrencyGainedSource.EARLY_BIRD,
        RewardTypes.CLUB_QUEST => CurrencyGainedSource.TEAM_CHEST,
        RewardTypes.SEND_LIVES => CurrencyGainedSource.SEND_LIVES,
        RewardTypes.TIME_LIMITED_GENERATOR => CurrencyGainedSource.TIME_LIMITED_GENERATOR,
        RewardTypes.LEADERBOARD => CurrencyGainedSource.LEADERBOARD,
        RewardTypes.ADMIN_GIFT => CurrencyGainedSource.ADMIN_GIFT,
        RewardTypes.CHEST => CurrencyGainedSource.CHEST,
        RewardTypes.HELP_IN_GROUP => CurrencyGainedSource.HELP_IN_GROUP,
        RewardTypes.FACEBOOK_LOGIN => CurrencyGainedSource.FACEBOOK_LOGIN,
        _ => CurrencyGainedSource.NONE,
    };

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
