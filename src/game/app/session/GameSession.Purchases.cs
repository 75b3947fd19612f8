using Velmora.Game.Account.Progress;
using Velmora.Game.Account.Social;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Constants;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Offers;
using Velmora.Game.Economy.Piggy;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Shop;
using Velmora.Game.Economy.Store;
using Velmora.Game.Economy.Store.Platform;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Level;
using Velmora.Game.Level.Scene;
using Velmora.Game.Match3.Fill.Budget;
using Velmora.Game.Net.Screens;
using Velmora.Game.Rooms.Screens.Popups;
using Velmora.Game.Tracking;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.App.Session;

/// <summary>Paying with what the player has, and buying for money.</summary>
public sealed partial class GameSession
{
    /// <summary>A gift that is shown opens some frames later.</summary>
    private const float SECONDS_TO_OPEN = 0.1f;

    /// <summary>Where things are sold, or the store has just said something.</summary>
    private static readonly Type[] _counters =
        [typeof(ShopPopup), typeof(OfferPopup), typeof(PiggyBankPopup), typeof(PreFailPopup), typeof(ErrorPopup)];

    /// <summary>Pays a price, if the player can, and reports what it went for.</summary>
    /// <returns>Whether it was paid.</returns>
    public bool canWeBuy(CurrencySpentReason spentReason, string source, CurrencyTypes currency, int price)
    {
        var purse = serviceLocator.getService<ICurrencyManager>();
        if (purse.getCurrency(currency) < price)
            return false;
        purse.remove(currency, price);
        if (price <= 0)
            return true;
        sendCurrencySpentEvent(currency, price, spentReason, source);
        // Another open window would spend the same again. By then the player has what it was paid for.
        World.current.delays.add(0, true, static () => Instance?.uploadUserData(static _ => { }));
        return true;
    }

    public void sendCurrencySpentEvent(CurrencyTypes currencyType, int amount, CurrencySpentReason coinsSpentReason, string source)
    {
        InvokeTrackingEvent(Tracking.Tracking.CURRENCY_SPENT_REASON, coinsSpentReason);
        InvokeTrackingEvent(Tracking.Tracking.CURRENCY_SPENT_SOURCE, source);
        InvokeTrackingEvent(TrackingUtils.getTrackingSpentType(currencyType), amount);
    }

    public void sendCurrencyGainedEvent(CurrencyGainedSource currencyGainSource, int rewardId)
    {
        if (serviceLocator.getService<IConfigProvider>().getConfig<RewardsConfig>().getReward(rewardId) is { } reward)
        {
            if (reward.crystals > 0)
                InvokeTrackingEvent(Tracking.Tracking.CRYSTALS_GAINED, reward.crystals);
            if (reward.coins > 0)
                InvokeTrackingEvent(Tracking.Tracking.COINS_GAINED, reward.coins);
        }
        InvokeTrackingEvent(Tracking.Tracking.CURRENCY_GAINED_SOURCE, currencyGainSource);
    }

    /// <summary>Starts a purchase for money, or says why there can be none.</summary>
    public void tryToBuyShopPurchase(string productId)
    {
        if (World.current.find<BaseNonGamePopupManager>() is { } popups)
            tryToBuyCoinsNotInGameScene(popups, productId);
        else if (World.current.find<GameUIManager>() != null)
            tryToBuyCoinsOnGame(productId);
    }

    /// <summary>The store has sold something: grants it, reports it and presents it.</summary>
    public void onPurchaseComplete(ProductData productData)
    {
        if (EnvironmentUtils.getEnvironmentEnum() == Core.Constants.Environment.LIVE && productData.product != null)
            serviceLocator.getService<IFacebookManager>().logPurchase(new FacebookMessageProductData(productData.product));
        // These two are completed by flows of their own.
        if (productData.rewardId == 0)
            return;
        if (productData.productType != GameProductType.GENERATOR)
            grant(productData);
        hideLoadingScreen();
    }

    /// <summary>The store has refused a purchase, or the player has given it up.</summary>
    public void onPurchaseError(StoreProduct? product, PurchaseFailureReason reason, string errorDescription)
    {
        hideLoadingScreen();
        showErrorPopup(errorDescription, null);
        hideOfferPopup();
    }

    public static ShopPopup? hideShopPopup() => getModel()?.getContext<ShopContext>(ShopContext.NAME)?.closeShop();

    /// <summary>Shows a message in the lobby and in a room; a running level is not disturbed.</summary>
    public void showErrorPopup(string error, ProductData? productData) =>
        World.current.find<BaseNonGamePopupManager>()?.showErrorPopup(error, productData);

    /// <summary>
    /// Shows what was bought at once where it was sold. What comes later, such as a purchase that somebody had to approve, waits until
    /// nothing is in its way.
    /// </summary>
    /// <param name="show">Describes the gift, and shows it.</param>
    public void presentPurchase(Action<IUniversalRewardPopupController> show)
    {
        if (Array.Exists(_counters, type => getPopupManager().getPopup(type) is { IsActiveOnScene: true }))
            showNow();
        else
            serviceLocator.waitService<EventStage>(stage => stage.playWhenQuiet(async () =>
            {
                showNow();
                await Delay.seconds(SECONDS_TO_OPEN);
                await getPopupManager().getPopup<UniversalRewardPopup>(false).closed();
            }).forget());

        void showNow() => show(serviceLocator.getService<IUniversalRewardPopupController>());
    }

    private void tryToBuyCoinsNotInGameScene(BaseNonGamePopupManager uiManager, string productId)
    {
        if (!checkPurchase(productId))
            return;
        uiManager.setupLoadingScreen(true);
        serviceLocator.getService<IShopManager>().initiatePurchase(productId);
    }

    private void tryToBuyCoinsOnGame(string productId)
    {
        if (checkPurchase(productId))
            serviceLocator.getService<IShopManager>().initiatePurchase(productId);
    }

    /// <summary>Whether a product can be bought now; if not, the player is told why.</summary>
    private bool checkPurchase(string productId)
    {
        if (!serviceLocator.getService<IConnectionChecker>().hasConnection)
            showErrorPopup("No internet connection available", null);
        else if (!serviceLocator.getService<IShopManager>().isProductIdAvailable(productId))
            showErrorPopup("Purchase is unavailable.", null);
        else
            return true;
        return false;
    }

    /// <remarks>It is uploaded in the next frame, like all that is paid, with the note and the receipt that belong to it.</remarks>
    private void grant(ProductData productData)
    {
        var configs = serviceLocator.getService<IConfigProvider>();
        serviceLocator.getService<IRewardManager>().applyReward(productData.rewardId, RewardTypes.PURCHASE);
        serviceLocator.getService<ITrackingSystem>().Invoke(Tracking.Tracking.PURCHASE_COMPLETED, new TrackingParam(productData));
        sendCurrencyGainedEvent(CurrencyGainedSource.SHOP, productData.rewardId);
        RTBA_Manager.onInAppPurchase(new BudgetPlayer(serviceLocator.getService<IPlayerPersistenceManager>(), configs),
            configs.getConfig<RtbaConfig>());
        presentPurchase(gift => gift.setRewardId(productData.rewardId).setRewardType(RewardTypes.PURCHASE)
            .setHeader("purchaseComplete").setTrigger("entryPurchaseComplete").setPopupToHide(hideShopPopup).showPopup());
        hideOfferPopup();
    }

    private void hideOfferPopup()
    {
        if (getPopupManager().isPopupActive<OfferPopup>())
            getPopupManager().hidePopup<OfferPopup>();
    }
}
