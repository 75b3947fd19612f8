namespace Velmora.Game.Core.Constants;

/// <summary>The names by which popups are asked for and remembered.</summary>
public static class PopupNames
{
    public const string PRE_FAIL_POPUP = "PreFailPopup";
    public const string FAIL_POPUP = "FailPopup";
    public const string NO_MORE_LIVES_POPUP = "MoreLivesPopup";

    public const string BUY_IN_GAME_BOOSTER_KEY = "inGameBooster";
    public const string BUY_MORE_LIVES_KEY = "moreLives";
    public const string BUY_BOOSTER_KEY = "booster";
}
