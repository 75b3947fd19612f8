namespace Velmora.Game.Core.Constants;

/// <summary>The names and times on which code and animations agree: on the field, the level screen and popups.</summary>
public static class GameVisualConstants
{
    // What animators are told.
    public const string SHOW_TRIGGER_KEY = "Show", SHOW_TUTOR_TRIGGER_KEY = "ShowTutor", SHOW_IMMEDIATE_TRIGGER_KEY = "ShowImmediate",
        HIDE_TRIGGER_KEY = "Hide";
    public const string HIT_TRIGGER_KEY = "Hit", SHOT_TRIGGER_KEY = "Shot";
    public const string RESHUFFLE_TRIGGER_KEY = "Reshuffle", WIN_DESTROY_MODIFIER_TRIGGER_KEY = "winDestroy";
    public const string HP_KEY = "hp", BLOCK_KEY = "block", CUSTOMIZATION_KEY = "Customization";
    public const string APPREAR_AFTER_WIN_POPUP = "AppearAfterWinPopup";

    // Seconds.
    public const float WIN_BONUS_TRAIL_FLY_TIME = 0.2f;
    public const float DELAY_TO_DESTROY_WINDOW_ON_WIN = 0.2f;

    // The kinds of pieces that have animations of their own; ORIGIN is for all others.
    public const string ORIGIN = "ORIGIN", COOKIE = "COOKIE", NUT = "NUT";
    public const string BOMB = "BOMB", ROCKET_V = "ROCKET_V", ROCKET_H = "ROCKET_H", GLIDER = "GLIDER", RAINBOW = "RAINBOW";
}
