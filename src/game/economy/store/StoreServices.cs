using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Contexts;
using Velmora.Game.App.Platform;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Localization;
using Velmora.Game.Content.Updates;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Offers;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Economy.Piggy;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Shop;
using Velmora.Game.Economy.Store.Platform;
using Velmora.Game.Economy.Store.Practice;
using Velmora.Game.Economy.Store.Products;
using Velmora.Game.Events.Generator;
using Velmora.Game.Net.Screens;
using Velmora.Game.Tracking;
using Velmora.Game.Ui.Binding;
using Environment = Velmora.Game.Core.Constants.Environment;

namespace Velmora.Game.Economy.Store;

/// <summary>Puts together all that is sold for money: the store, the shop, the offers and the piggy bank.</summary>
public static class StoreServices
{
    public static void registerShopManagerAndOffers(IServiceLocator services, GameSession session)
    {
        if (services.hasService<IShopManager>())
            return;
        if (!services.hasService<IStore>())
            services.registerService<IStore>(EnvironmentUtils.getEnvironmentEnum() is Environment.STAGE or Environment.LIVE
                ? new NoStore()
                : new PracticeStore());
        var texts = services.getService<ILocalizationManager>();
        var configs = services.getService<IConfigProvider>();
        var shop = new ShopManager(
            services.getService<IStore>(), makeCatalogue(configs), services.getService<IConnectionChecker>(),
            () => texts.getString("purchaseCanceled"),
            product => product.productType == GameProductType.PIGGY_BANK
                || configs.getConfig<RewardsConfig>().getReward(product.rewardId) != null);
        // Before the shelves, which show what a product brings.
        services.waitService<IConfigMonitor>(monitor => monitor.onConfigsUpdated += shop.takeNewRewards);
        shop.onInitialized += _ => onStoreStarted(services, session, shop);
        shop.onInitializationFailed += (_, reason, message) => track(services, LoadingSteps.ShopInitializationError, $"{reason} {message}");
        shop.onPurchaseDeferred +=
            () => session.onPurchaseError(null, PurchaseFailureReason.ExistingPurchasePending, texts.getString("purchaseDeferred"));
        shop.assignStoreCallbacks(session.onPurchaseComplete, session.onPurchaseError);
        services.registerService<IShopManager>(shop);
        // A frame later, when everybody who starts with the login listens.
        services.waitService<IRewardPayer>(payer => World.current.delays.add(0, true, () => shop.completePurchasesWith(payer)));
        services.getService<IOnlineServicesInitializer>().awaitInitialization(shop.retryInitialization);
        registerPiggyBankServices(services);
        OffersContextsCompositionRoot.compose(services);
    }

    private static GameProductsProvider makeCatalogue(IConfigProvider configs) => new(
        new ShopProductsProvider(configs.getConfig<ShopConfig>), new PiggyBankProductsProvider(configs.getConfig<PiggyBankConfig>),
        new OfferProductsProvider(configs.getConfig<OffersConfig>), new GeneratorProductsProvider(configs.getConfig<GeneratorConfig>));

    private static void onStoreStarted(IServiceLocator services, GameSession session, IShopManager shop)
    {
        track(services, LoadingSteps.ShopInitializedSuccessfully, "");
        new ShopContextInitializer(shop, Model.instance, services, session.getPopupManager, session.tryToBuyShopPurchase).fillContext();
        OffersCompositionRoot.compose(services);
    }

    private static void registerPiggyBankServices(IServiceLocator services)
    {
        var purchaser = new PiggyBankPurchaser(services);
        services.registerService<IPiggyBankPurchaser>(purchaser);
        services.waitService<ILevelProgression>(levels => Model.instance.registerContext(PiggyBankContext.NAME, new PiggyBankContext(
            services.getService<IConfigProvider>(), services.getService<IPlayerPersistenceManager>(), levels, purchaser,
            services.getService<IFeatureStatusProvider>())));
    }

    private static void track(IServiceLocator services, LoadingSteps step, string details) =>
        services.waitService<ILoadingStepsTracker>(tracker => tracker.track(step, details));
}
