using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Multiplier;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Rewards.Popup;
using Velmora.Game.Tracking;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Economy;

/// <summary>Puts the wallet and the lives together. What is registered already stays.</summary>
public static class EconomyServices
{
    private const int SHORTEST_TIME_PER_LIFE = 10;

    public static void registerCurrencies(IServiceLocator services, GameSession session)
    {
        if (services.hasService<ICurrencyManager>())
            return;
        var wallet = new CurrencyManager(services.getService<IPlayerPersistenceManager>());
        services.registerService<ICurrencyManager>(wallet);
        wallet.onChangedCurrency += (currency, balance) => session.InvokeTrackingEvent(TrackingUtils.getCurrencyChanged(currency), balance);
    }

    /// <summary>The popup that presents rewards is there as soon as the game has its texts.</summary>
    public static void registerRewardPopup(IServiceLocator services, GameSession session)
    {
        if (!services.hasService<IUniversalRewardPopupController>())
            services.waitService<ILocalizationManager>(
                texts => services.registerService<IUniversalRewardPopupController>(new UniversalRewardPopupController(
                    session, Model.instance, services.getService<IConfigProvider>(), texts, services.getService<ICurrencyManager>(),
                    session.getPopupManager, services.getService<ICurrencyMultiplierModeEnabler>)));
    }

    public static void registerLives(IServiceLocator services, GameSession session)
    {
        if (services.hasService<ILivesManager>())
            return;
        var configs = services.getService<IConfigProvider>();
        var lives = services.injectFields(new LivesManager(
            () => Math.Max(SHORTEST_TIME_PER_LIFE, configs.getConfig<GeneralConfig>().lifeRegenerateInterval)));
        lives.onLifeLost += _ => session.InvokeTrackingEvent(Tracking.Tracking.LOST_LIFE);
        lives.onLivesChanged += (now, before) =>
        {
            if (now != before)
                session.InvokeTrackingEvent(Tracking.Tracking.LIVES_CHANGED, (now, before));
        };
        // Neither a lost life nor a full set that was paid for may depend on how the game ends.
        lives.onLifeLost += _ => services.getService<IPlayerPersistenceManager>().saveSoon();
        lives.onLivesChangedToMax += _ => services.getService<IPlayerPersistenceManager>().saveSoon();
        services.registerService<ILivesManager>(lives);
        session.sceneObject.add<LivesManagerUpdater>().initialize(lives);
        if (!services.getService<IPlayerPersistenceManager>().localDataExist)
            lives.setDefaultValues();
    }
}
