/*
 * Collects trigger names, object names, counts and delays for screen effects, with no logic of its
 * own. The game has a class of the same name in another namespace, and the piece names used by
 * AnimationStatesConstants come from that one, not from here.
 */
namespace Velmora.Spare.Core;

/// <summary>Names and times of screens by which nothing goes today: each screen has its own.</summary>
public static class GameVisualConstants
{
    // What animators are told.
    public const string FLY_TRIGGER_KEY = "Fly", TAP_TRIGGER_KEY = "Tap", ACTION_TRIGGER_KEY = "Action";
    /// <summary>
    /// Animator parameter names are case-sensitive, and "coin" begins with a small letter while its
    /// two neighbours do not.
    /// </summary>
    public const string COIN_TRIGGER_KEY = "coin", COIN_HIT_TRIGGER_KEY = "CoinHit", COIN_SHOT_TRIGGER_KEY = "CoinShot";
    public const string HIGHLIGHT_CELL_ANIMATOR_KEY = "Highlight";
    public const string SCALE_OUT_TRIGGER_KEY = "ScaleOut", SCALE_IN_TRIGGER_KEY = "ScaleIn";
    public const string SHOW_LEFT_RIGHT_POPUP_APPEARANCE_TRIGGER_KEY = "ShowLeftRight";
    /// <summary>
    /// The two values differ in their first letter's case, "Show" against "hide", so neither can be
    /// derived from the other.
    /// </summary>
    public const string SHOW_STARS_EVENT_BOARD_WITH_TRANSION = "ShowAfterReward", HIDE_UNIVERSAL_POPUP_WITH_TRANSION = "hideAfterReward";

    // Objects of scenes.
    public const string MAIN_CAMERA_KEY = "Main Camera", EFFECT_CAMERA_KEY = "EffectCamera", POPUP_CANVAS_NAME = "Canvas_Popup_1080_06";

    // Counts and scales.
    public const int MAX_CURRENCY_COUNT = 20, MAX_COINS_FLY_ON_FINISH = 7, STEPS_TO_UPDATE_COINS_LABEL = 10, BONUS_CREDITS_BUTTON_ORDER = 4;
    /// <summary>
    /// Factors around 1: 0.5 halves a size and 2.5 enlarges it, so 100 becomes 50 or 250.
    /// </summary>
    public const float STAR_FLY_SCALE = 0.5f, COINS_FLY_SCALE = 2.5f;

    // Seconds.
    public const float kCloseDelay = 0.8f;
    /// <summary>
    /// The second value is negative. Added to another time it brings the moment forward, as 1.2 -
    /// 0.5 = 0.7; it is no waiting time by itself.
    /// </summary>
    public const float DELAY_TO_START_COINS_RECIEVE_ACTION = 0.25f, DELAY_TO_HIDE_COIN_RECIEVER = -0.5f,
        DELAY_BETWEEN_COIN_LABEL_UPDATE = 0.09f;
    public const float COIN_FLY_TO_TOP_PANEL_TIME = 1.2f, COIN_SHINE_TOP_PANEL_TIME = 0.5f, STAR_FLY_TIME = 1.2f;
    public const float WIN_BONUS_APPEAR_DELAY = 0.5f, DELAY_BETWEEN_STEPS_ON_WIN = 0.3f;
    public const float DELAY_TO_DESTROY_PART_OF_EXISTING_BONUSES_ON_WIN = 0.3f;
    public const float AUTOFILL_BONUS_DELAY = 1.5f, DELAY_TO_MOVE_PLAYER_WHEN_BOARD_FIRST_TIME_OPENED = 0.75f;
    public const float DELAY_LEADERBOARD_REWARD_POPUP_APPEARANCE = 1, DELAY_GROUP_QUEST_REWARD_POPUP_APPEARANCE = 1;
}
