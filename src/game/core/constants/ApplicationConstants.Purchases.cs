/*
 * Holds the string names under which booster purchases go, as compile-time constants that add to
 * the shared constants class.
 */
namespace Velmora.Game.Core.Constants;

/// <summary>The names of booster purchases.</summary>
public static partial class ApplicationConstants
{
    public const string BUY_ERASER_EVENT = "BuyEraser";
    public const string BUY_DICE_EVENT = "BuyDice";
    public const string BUY_H_HAMMER_EVENT = "BuyH_Hammer";
    public const string BUY_V_HAMMER_EVENT = "BuyV_Hammer";
    public const string BUY_RAINBOW_BOOSTER_EVENT = "BuyRainbowBooster";
    public const string BUY_ROCKET_BOOSTER_EVENT = "BuyRocketBooster";
    /// <summary>
    /// The text can't be derived from the constant's name: here "BOOSTER" stays in the value, while
    /// PLUS_BONUSES below becomes "AndBoosters" and the AND of RAINBOW_AND_GLIDER is dropped. Copy
    /// the value itself when comparing with names kept elsewhere.
    /// </summary>
    public const string BUY_TWO_GLIDERS_BOOSTER_EVENT = "BuyTwoGlidersBooster";
    public const string BUY_BOMB_BOOSTER_EVENT = "BuyBombBooster";
    public const string BUY_MOVES_BOOSTER_EVENT = "BuyMovesBooster";
    public const string BUY_MOVES_ROCKET_BOOSTER_EVENT = "BuyMovesRocketBooster";
    public const string BUY_MOVES_BOMB_BOOSTER_EVENT = "BuyMovesBombBooster";
    public const string BUY_MOVES_RAINBOW_AND_GLIDER_BOOSTER_EVENT = "BuyMovesRainbowGliderBooster";
    public const string BUY_MOVES_PLUS_BONUSES_BOOSTER_EVENT = "BuyMovesAndBoostersBooster";
    public const string BUY_LOT_MOVES_PLUS_BONUSES_BOOSTER_EVENT = "BuyLotOfMovesAndBoostersBooster";
}
