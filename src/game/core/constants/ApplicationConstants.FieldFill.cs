namespace Velmora.Game.Core.Constants;

/// <summary>
/// How the filling of the field weighs what it could drop where the configuration "rtba" doesn't say so, and where testers
/// keep their own weights.
/// </summary>
public static partial class ApplicationConstants
{
    public const float MIN_SINGLE_CELL_WORTH = 0.3f;
    public const float MAX_SINGLE_CELL_WORTH = 0.9f;
    public const float POSSIBLE_MATCH_3_WORTH = 3;
    public const float POSSIBLE_ROCKET_H_WORTH = 11;
    public const float POSSIBLE_ROCKET_V_WORTH = 12;
    public const float POSSIBLE_JET_WORTH = 13;
    public const float POSSIBLE_BOMB_WORTH = 21;
    public const float POSSIBLE_RAINBOW_WORTH = 24;
    public const float READY_BONUS_ADD_WORTH = 15;
    public const float PERCENTS_TO_AUTOFILL = 50;
    public const float FORMULA_M_VALUE = 1;

    public const string MIN_CELL_WORTH_KEY_PLAYER_PREFS_KEY = "minCellWorthCount";
    public const string MAX_CELL_WORTH_KEY_PLAYER_PREFS_KEY = "maxCellWorthCount";
    public const string MATCH_3_WORTH_PLAYER_PREFS_KEY = "match3Worth";
    public const string ROCKET_H_WORTH_PLAYER_PREFS_KEY = "rocketHWorth";
    public const string ROCKET_V_WORTH_PLAYER_PREFS_KEY = "rocketVWorth";
    public const string JET_WORTH_PLAYER_PREFS_KEY = "jetWorth";
    public const string BOMB_WORTH_PLAYER_PREFS_KEY = "bombWorth";
    public const string RAINBOW_WORTH_PLAYER_PREFS_KEY = "rainbowWorth";
}
