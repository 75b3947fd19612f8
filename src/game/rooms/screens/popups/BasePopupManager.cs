using Velmora.Game.App.Session;
using Velmora.Game.Content.Localization;
using Velmora.Game.Economy.Lives;
using Velmora.Game.Economy.Store;
using Velmora.Game.Economy.Store.Platform;
using Velmora.Game.Economy.Wallet;
using Velmora.Game.Level;
using Velmora.Game.Net.Screens;
using Velmora.Game.Net.Transport;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Rooms.Screens.Popups;

/// <summary>
/// A popup manager that makes popups when they are first needed, covers the scene while the player has to wait, lets no one
/// into the shop before the store is ready, and shows the wallet bar above popups that ask for it.
/// </summary>
public class BasePopupManager : SimplePopupManager
{
    private const float kDelayToShowLoadinScreen = 0.3f;

    /// <summary>From the shop to the boosters, and from there to the level.</summary>
    private const int LONGEST_WAY_BACK = 3;

    private const string shopUnavailable =
        "We're sorry, but our shop is currently unavailable. If the issue persists, restart the game and try again later";

    [Field] private UILazyInitializer? _uILazyInitializer;

    private LoadingScreen? _loadingScreen;
    private ShopPopup? _shopPopup;
    private DelayedCall? _delayedCall;

    /// <summary>Asks for the wallet bar above the popups.</summary>
    public Action<TopPanelState>? showFakeTopPanel { get; set; }

    public Action? hideFakeTopPanel { get; set; }

    protected ShopPopup? shopPopup => _shopPopup;

    /// <summary>Shows the loading screen, unless the wait is over in a moment, or hides it.</summary>
    public void setupLoadingScreen(bool state)
    {
        _delayedCall?.cancel();
        if (!state)
            _loadingScreen?.sceneObject.setActive(false);
        else
            _delayedCall = World.current.delays.add(kDelayToShowLoadinScreen, true, () => _loadingScreen?.sceneObject.setActive(true));
    }

    /// <summary>Whether any popup counts as showing.</summary>
    public bool isActivePopups() => hasActivePopups;

    /// <param name="productData">What was bought, when the message is about a purchase.</param>
    public void showErrorPopup(string errorText, ProductData? productData)
    {
        if (productData != null && errorText == ErrorPopup.PURCHASE_COMPLETE_MSG)
            showFakeTopPanel?.Invoke(TopPanelState.SHOW_CRYSTALS_ONLY);
        showPopup<ErrorPopup>()?.setText(translate(errorText));
    }

    /// <summary>Shows the shop, or what keeps the player out of it.</summary>
    public BasePopup? showShopPopup()
    {
        if (GameSession.getServiceLocator() is not { } services)
            return base.showPopup<ShopPopup>();
        if (!services.getService<ISocketConnectionProvider>().isConnectionOpen)
            return showPopup<NoInternetConnectionPopup>();
        var shop = services.getService<IShopManager>();
        switch (shop.currentInitializationStatus)
        {
            case ShopInitializationStatus.Failed:
                showErrorPopup(shopUnavailable, null);
                getPopup<ErrorPopup>(false)?.waitPopupClosing(() => hidePopup<ShopPopup>());
                shop.retryInitialization();
                break;
            case ShopInitializationStatus.NotStarted or ShopInitializationStatus.Initializing:
                waitForStore(shop);
                break;
        }
        getPopup<ShopPopup>(true);
        return base.showPopup<ShopPopup>();
    }

    /// <summary>
    /// Closes all pages, as the player could. What always lies on top stays, such as the word that the connection is lost.
    /// </summary>
    /// <param name="isSeen">Whether they move as they go. Otherwise none is left afterwards.</param>
    public void closePages(bool isSeen)
    {
        // Some bring back the one that has led to them, such as the shop.
        for (var round = 0; round < (isSeen ? 1 : LONGEST_WAY_BACK); round++)
            foreach (var page in shownPopups.Where(isPage).ToArray())
            {
                // The one that starts a level leaves by itself, and what was chosen there is not to be given up.
                if (page is not StartLevelPopup && !page.isHidingNow)
                    page.onCloseClicked();
                if (!isSeen && page.IsActiveOnScene)
                    page.hiddingComplete();
            }
    }

    public override T? showPopup<T>() where T : class
    {
        var popup = getPopup<T>(true);
        if (popup is not ShopPopup)
            return base.showPopup<T>();
        if (showShopPopup() is T shop)
            return shop;
        hidePopup<T>();
        return null;
    }

    public override BasePopup? showPopup(Type popupType)
    {
        if (getPopup(popupType) == null && make(popupType) == null && _uILazyInitializer != null)
            Log.error($"There is no popup {popupType.Name}: it needs a template Prefabs/{popupType.Name} with that class on its root");
        return base.showPopup(popupType);
    }

    public override T? getPopup<T>(bool createIfNotExistOnScene) where T : class =>
        base.getPopup<T>(false) ?? (createIfNotExistOnScene ? (T?)make(typeof(T)) : null);

    protected override void onCreated()
    {
        base.onCreated();
        _shopPopup = sceneObject.getInChildren<ShopPopup>(includeInactive: true);
        _loadingScreen = sceneObject.getInChildren<LoadingScreen>(includeInactive: true);
    }

    protected override void onDestroyed() => _delayedCall?.cancel();

    /// <summary>What is shown last lies on top, but for the error popup and all that the scene has put above that.</summary>
    protected override void placePopup(BasePopup popup)
    {
        if (isPage(popup))
            popup.transform.siblingIndex = getPopup(typeof(ErrorPopup))!.transform.siblingIndex - 1;
    }

    protected override void signOnPopup(BasePopup popup)
    {
        // A popup that comes back from the shop is shown twice and closed once.
        unsignOnPopup(popup);
        popup.showShopPopup += onShowShopPopup;
        popup.showFakeWalletBar += onShowFakeWalletBar;
        popup.hideFakeWalletBar += onHideFakeWalletBar;
    }

    protected override void unsignOnPopup(BasePopup popup)
    {
        popup.showShopPopup = (popup.showShopPopup - onShowShopPopup)!;
        popup.showFakeWalletBar = (popup.showFakeWalletBar - onShowFakeWalletBar)!;
        popup.hideFakeWalletBar = (popup.hideFakeWalletBar - onHideFakeWalletBar)!;
    }

    /// <summary>Remembers the popup from which the player went to the shop.</summary>
    protected virtual void setPreviousPopupName(BasePopup? popup)
    {
    }

    private bool isPage(BasePopup popup) => getPopup(typeof(ErrorPopup))?.transform is { } error
        && error.parent == popup.transform.parent && popup.transform.siblingIndex < error.siblingIndex;

    private BasePopup? make(Type popupType)
    {
        var created = _uILazyInitializer?.lazyInit(popupType);
        if (created != null)
            register(created);
        return created;
    }

    /// <summary>A known message is its own key among the texts, with "_" for the dots that no key may hold.</summary>
    private static string translate(string message)
    {
        if (GameSession.findService<ILocalizationManager>() is not { } texts)
            return message;
        var key = message.Replace('.', '_');
        return texts.translate(key) is var text && text != key ? text : message;
    }

    private void onShowShopPopup(BasePopup popup)
    {
        popup.showShopPopup = (popup.showShopPopup - onShowShopPopup)!;
        hideFakeTopPanel?.Invoke();
        setPreviousPopupName(popup);
        showShopPopup();
    }

    private void onShowFakeWalletBar(BasePopup popup)
    {
        popup.showFakeWalletBar = (popup.showFakeWalletBar - onShowFakeWalletBar)!;
        var state = popup switch
        {
            ShopPopup or ErrorPopup or BuyBoosterPopup or BuyInGameBoosterPopup or MoreLivesPopup => TopPanelState.SHOW_CRYSTALS_ONLY,
            PreFailPopup => TopPanelState.SHOW_LIVES_AND_CRYSTALS,
            FailLevelPopup => TopPanelState.SHOW_LIVES_ONLY,
            _ => null,
        };
        if (state != null)
            showFakeTopPanel?.Invoke(state);
    }

    private void onHideFakeWalletBar(BasePopup popup)
    {
        popup.hideFakeWalletBar = (popup.hideFakeWalletBar - onHideFakeWalletBar)!;
        hideFakeTopPanel?.Invoke();
    }

    private void waitForStore(IShopManager shop)
    {
        var popup = getPopup<ShopPopup>(true);
        shop.onInitialized += onInitialized;
        shop.onInitializationFailed += onFailed;
        popup?.showSpinner();

        void onInitialized(IShopManager _) => stopWaiting();

        void onFailed(IShopManager store, InitializationFailureReason reason, string message)
        {
            stopWaiting();
            if (!isDestroyed)
                showErrorPopup(shopUnavailable, null);
        }

        void stopWaiting()
        {
            shop.onInitialized -= onInitialized;
            shop.onInitializationFailed -= onFailed;
            popup?.hideSpinner();
        }
    }
}
