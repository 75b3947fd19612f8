/*
 * Names the origin of a gain in coins or crystals; TrackingParam.AsEnum turns plain numbers into
 * these members, so the numbers must stay fixed.
 */
namespace Velmora.Game.Tracking;

/// <summary>Where gained currency came from.</summary>
public enum CurrencyGainedSource
{
    NONE = 0,
    SHOP = 1,
    ROOM_COMPLETE = 2,
    SPECIAL_ITEM = 3,
    ACTIVITY_REWARD = 4,
    LEVEL_COMPLETE = 5,
    DAILY_LUCK = 6,
    DAILY_LUCK_ADDITIONAL = 7,
    STARS_EVENT = 8,
    STARS_EVENT_FOR_BEGINNERS = 9,
    PERFORMANCE_BONUS = 10,
    EARLY_BIRD = 11,
    TEAM_CHEST = 12,
    /// <summary>
    /// 13 has no member here.
    /// </summary>
    SEND_LIVES = 14,
    TIME_LIMITED_GENERATOR = 15,
    LEADERBOARD = 16,
    ADMIN_GIFT = 17,
    CHEST = 18,
    HELP_IN_GROUP = 19,
    FACEBOOK_LOGIN = 20,
}
