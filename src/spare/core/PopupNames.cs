using static Velmora.Game.Core.Constants.PopupNames;

namespace Velmora.Spare.Core;

/// <summary>Names of popups by which nothing asks for them today: whoever shows one names its class.</summary>
public static class PopupNames
{
    public const string START_LEVEL_POPUP = "StartLevelPopup";
    public const string WIN_POPUP = "WinPopup";
    public const string SHOP_COINS_POPUP = "ShopCoinsPopup";
    public const string BUY_IN_GAME_POPUP = "BuyInGameBoosterPopup";
    public const string BUY_BOOSTER_POPUP = "BuyBoosterPopup";
    public const string LOADING_SCREEN = "LoadingScreen";
    public const string NO_MORE_STARS_POPUP = "NotEnoughStarsPopup";
    public const string SET_ITEM_POPUP = "SetItemsPopup";
    public const string BOX_UNPACKED_POPUP = "BoxUnpackedPopup";

    public const string PREFAIL_KEY = "prefail";

    /// <summary>All but the popup that sells boosters before a level.</summary>
    public static string[] getAllPopupNames() =>
    [
        START_LEVEL_POPUP, PRE_FAIL_POPUP, WIN_POPUP, FAIL_POPUP, SHOP_COINS_POPUP, NO_MORE_LIVES_POPUP,
        LOADING_SCREEN, BUY_IN_GAME_POPUP, NO_MORE_STARS_POPUP, SET_ITEM_POPUP, BOX_UNPACKED_POPUP,
    ];
}
