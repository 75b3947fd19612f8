/*
 * Leads the player back to the popup from which a side trip began. When a popup asks for the shop,
 * the base class calls setPreviousPopupName; closing the shop, or the no-connection popup shown in
 * its place, reads that name, shows the popup again and clears the name. Boosters have a shorter
 * loop: the start popup gives way to the buying popup and returns when that closes. The handlers
 * are attached in onEnabled and detached in onDisabled, after onCreated has found the popups.
 */
using Velmora.Game.App.Session;
using Velmora.Game.Core.Constants;
using Velmora.Game.Economy.Lives;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Store;
using Velmora.Game.Level;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Net.Screens;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Rooms.Screens.Popups;

/// <summary>The popups of the lobby and of the rooms. Whoever went to the shop from a popup comes back to it.</summary>
public class BaseNonGamePopupManager : BasePopupManager
{
    private StartLevelPopup? _startLevelPopup;
    private BuyBoosterPopup? _buyBoosterPopup;
    private NoInternetConnectionPopup? _noInternetPopup;
    /// <summary>
    /// Empty means that there is nothing to return to.
    /// </summary>
    private string _previousPopupName = "";

    protected StartLevelPopup? startLevelPopup => _startLevelPopup;

    protected override void onCreated()
    {
        base.onCreated();
        // Inactive children are searched too, as a popup not showing may be inactive. A field
        // stays null if none is found, hence the null checks below.
        _startLevelPopup = sceneObject.getInChildren<StartLevelPopup>(includeInactive: true);
        _buyBoosterPopup = sceneObject.getInChildren<BuyBoosterPopup>(includeInactive: true);
        _noInternetPopup = sceneObject.getInChildren<NoInternetConnectionPopup>(includeInactive: true);
    }

    protected override void onEnabled()
    {
        base.onEnabled();
        if (shopPopup != null)
            shopPopup.closeCallback += onShopClosed;
        if (_noInternetPopup != null)
            _noInternetPopup.closeCallback += onNoInternetClosed;
        if (_buyBoosterPopup != null)
            _buyBoosterPopup.closeCallback += onBuyBoosterClosed;
        // These two events belong to the classes, not to a popup found above, so without the
        // removal in onDisabled they would go on calling this manager.
        StartLevelPopup.onBuyBoosterClick += onBuyBoosterClick;
        BuyBoosterPopup.onBoosterBought += onBoosterBought;
    }

    protected override void onDisabled()
    {
        base.onDisabled();
        // Removing the last handler yields null, which the exclamation mark lets through.
        if (shopPopup != null)
            shopPopup.closeCallback = (shopPopup.closeCallback - onShopClosed)!;
        if (_noInternetPopup != null)
            _noInternetPopup.closeCallback = (_noInternetPopup.closeCallback - onNoInternetClosed)!;
        if (_buyBoosterPopup != null)
            _buyBoosterPopup.closeCallback = (_buyBoosterPopup.closeCallback - onBuyBoosterClosed)!;
        StartLevelPopup.onBuyBoosterClick -= onBuyBoosterClick;
        BuyBoosterPopup.onBoosterBought -= onBoosterBought;
    }

    /// <summary>
    /// Popups without a case give an empty name, which also wipes one left from an earlier trip.
    /// </summary>
    protected override void setPreviousPopupName(BasePopup? popup) => _previousPopupName = popup switch
    {
        BuyBoosterPopup => PopupNames.BUY_BOOSTER_KEY,
        MoreLivesPopup => PopupNames.BUY_MORE_LIVES_KEY,
        BuyInGameBoosterPopup => PopupNames.BUY_IN_GAME_BOOSTER_KEY,
        PreFailPopup => PopupNames.PRE_FAIL_POPUP,
        _ => "",
    };

    private void onShopClosed(BasePopup popup)
    {
        // What was bought is unwrapped first; its popup then puts the meters back itself.
        if (_previousPopupName != "" && getPopup<UniversalRewardPopup>(false) is { IsActiveOnScene: true } gift)
            gift.waitPopupClosing(returnFromShop);
        else
            returnFromShop();
    }

    /// <summary>
    /// May run long after the shop has closed, when a reward popup was waited for, so the manager
    /// may be destroyed by then.
    /// </summary>
    private void returnFromShop()
    {
        if (isDestroyed)
            return;
        switch (_previousPopupName)
        {
            case PopupNames.BUY_MORE_LIVES_KEY: showPopup<MoreLivesPopup>(); break;
            case PopupNames.BUY_BOOSTER_KEY: showPopup<BuyBoosterPopup>(); break;
            case PopupNames.PRE_FAIL_POPUP: showPopup<PreFailPopup>(); break;
            default: hideFakeTopPanel?.Invoke(); break;
        }
        GameSession.findService<IPurchasePointMonitor>()?.resetState();
        // Cleared so that a shop opened by a direct showShopPopup call, which records no name,
        // does not lead back to an old popup.
        _previousPopupName = "";
    }

    /// <summary>
    /// Unlike returnFromShop it leaves the wallet bar alone, since onShowShopPopup has hidden it
    /// before opening anything.
    /// </summary>
    private void onNoInternetClosed(BasePopup popup)
    {
        switch (_previousPopupName)
        {
            case PopupNames.BUY_MORE_LIVES_KEY: showPopup<MoreLivesPopup>(); break;
            case PopupNames.BUY_BOOSTER_KEY: showPopup<BuyBoosterPopup>(); break;
            // Without it a level that has run out of moves could be neither played on nor given up.
            case PopupNames.PRE_FAIL_POPUP: showPopup<PreFailPopup>(); break;
        }
        _previousPopupName = "";
    }

    private void onBuyBoosterClick(PreGameBoosterTypes type)
    {
        // Created if need be and given its booster type before it is shown.
        getPopup<BuyBoosterPopup>(true)?.setup(type);
        showPopup<BuyBoosterPopup>();
        hidePopup<StartLevelPopup>();
    }

    private void onBuyBoosterClosed(BasePopup popup)
    {
        // The fail popup sells the same boosters, and then the player goes back to that one.
        if (!this.isPopupActive<FailLevelPopup>())
            showPopup<StartLevelPopup>();
    }

    private void onBoosterBought(PreGameBoosterTypes type) => _startLevelPopup?.onBoosterBought(type);
}
