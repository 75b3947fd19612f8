using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Updates;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Core.Timers;
using Velmora.Game.Economy.Multiplier;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Economy.Rewards.Applicators;
using Velmora.Game.Economy.Rewards.Ladder;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Economy.Rewards;

/// <summary>Puts together all that grants rewards, once it is known whose progress they go to.</summary>
public static class RewardSystemsCompositionRoot
{
    public static void compose(IServiceLocator services)
    {
        if (services.hasService<IRewardManager>())
            return;
        var progress = services.getService<IPlayerPersistenceManager>();
        var configs = services.getService<IConfigProvider>();
        registerMultiplier(services, progress);
        var rewards = new RewardManager(makeApplicators(services, progress), configs);
        services.registerService<IRewardManager>(rewards);
        services.registerService<ILevelRewardManager>(new LevelRewardManager(
            configs.getConfig<LevelsCompleteConfig>(), new LevelRewardHistory(progress),
            services.getService<ILevelProgression>(), rewards));
        var promises = new PromisedRewards(progress, rewards);
        services.registerService<IPromisedRewards>(promises);
        rewards.onRewardMissing += promises.promise;
        services.waitService<IConfigMonitor>(monitor => monitor.onConfigsUpdated += promises.handOverMissing);
        var payer = new RewardPayer(progress, rewards);
        // The server tells the player's other devices that this was paid, and they would find it missing in the purse.
        payer.onPaid += static () => GameSession.Instance?.uploadUserData(static _ => { });
        var api = services.getService<IClientServerAPI>();
        var claims = new RewardClaims(progress, payer, rewards, services.getService<ICommandSender>(),
            services.getService<IDeviceIdentifierProvider>().getDeviceId(), () => api.isLetIn);
        api.onAuthComplete += _ => claims.resume();
        services.registerService<IRewardClaims>(claims);
        services.registerService<IRewardPayer>(payer);
    }

    private static void registerMultiplier(IServiceLocator services, IPlayerPersistenceManager progress)
    {
        var enabler = new CurrencyMultiplierModeEnabler();
        var persistance = new CurrencyMultiplierPersistance(progress, enabler);
        services.registerService<ICurrencyMultiplierModeEnabler>(enabler);
        services.registerService<ICurrencyMultiplierPersistance>(persistance);
        services.registerService<ICurrencyMultiplierModeScheduler>(
            new CurrencyMultiplierModeScheduler(services.getService<ITimerManager>(), enabler, persistance));
        CurrencyMultiplierViewCompositionRoot.compose(services);
    }

    private static IRewardApplicator[] makeApplicators(IServiceLocator services, IPlayerPersistenceManager progress)
    {
        return
        [
            new CurrencyRewardApplicator(services.getService<ICurrencyManager>(),
                services.getService<ICurrencyMultiplierModeEnabler>(), getMultiplier),
            new BoostersRewardApplicator(progress, getMultiplier),
            new UnlimitedBoostersRewardApplicator(services.getService<IUnlimitedBoostersManager>()),
            new LivesRewardApplicator(services.getService<ILivesManager>(), getMultiplier),
            new CurrencyMultiplierModeRewardApplicator(services.getService<ICurrencyMultiplierModeScheduler>()),
            new GeneratorRewardApplicator(),
            new AdditionalMovesRewardApplicator(
                () => services.hasService<ILevelController>() ? services.getService<ILevelController>() : null,
                progress, services.getService<ICurrencyManager>()),
        ];

        float getMultiplier() => services.getService<IRewardManager>().getMultiplier();
    }
}
