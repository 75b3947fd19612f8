using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Levels.Downloads;
using Velmora.Game.Account.Social;
using Velmora.Game.App.Contexts;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Localization;
using Velmora.Game.Content.Updates;
using Velmora.Game.Core.Registry;
using Velmora.Game.Core.Timers;
using Velmora.Game.Debug;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Rewards.Lists;
using Velmora.Game.Economy.Wallet;
using Velmora.Game.Level.Contexts;
using Velmora.Game.Level.Win;
using Velmora.Game.Lobby;
using Velmora.Game.Net.Api;
using Velmora.Game.Rooms.Screens;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Startup;

/// <summary>
/// Gives the screens the values that live as long as the game: the texts and the loading at once, all else after the first login.
/// </summary>
public sealed class GlobalContextInitializer : IGlobalContextInitializer
{
    private readonly IServiceLocator _services;
    private readonly IModel _model;

    public GlobalContextInitializer(IServiceLocator serviceLocator)
    {
        (_services, _model) = (serviceLocator, serviceLocator.getService<IModel>());
        _services.waitService<IClientServerAPI>(api => api.ensureAuthComplete(_ => registerAfterLogin()));
        registerStrings();
        add(LoadingProgressContext.Name, new LoadingProgressContext(_services));
    }

    /// <summary>Each line waits for its own services, so that none holds up those below it.</summary>
    private void registerAfterLogin()
    {
        _services.waitService<ISceneLoader>(scenes => add(ScenesContext.NAME, new ScenesContext(scenes)));
        _services.waitServices<ICurrencyManager, ILivesManager, ITimerManager>((wallet, lives, _) =>
            add(WalletContext.NAME, new WalletContext(wallet, lives, GameSession.Instance!)));
        _services.waitService<ILevelProgression>(levels => add(LevelProgressionContext.NAME, new LevelProgressionContext(levels)));
        _services.waitServices<ILevelProgression, ILevelsActualizer>(static (levels, _) =>
            levels.currentLevelChanged += RoomUIManager.showWhetherLevelsAreLeft);
        _services.waitServices<ILevelProgression, ILevelInfoProvider, ISceneLoader>((_, _, _) =>
        {
            _model.getContext<LevelComplexityContext>(LevelComplexityContext.NAME)?.Dispose();
            add(LevelComplexityContext.NAME, _services.createWithInjection<LevelComplexityContext>());
        });
        _services.waitServices<ILevelProgression, ISceneLoader, IRewardManager>((_, _, _) => registerOneShot());
        add(MagicUserContext.NAME, new MagicUserContext());
        SignInServices.registerContexts(_services);
        _services.waitService<IFeatureStatusProvider>(features => add(FeatureStatusContext.NAME, new FeatureStatusContext(features)));
    }

    private void registerOneShot()
    {
        _model.getContext<OneShotLevelContext>(OneShotLevelContext.NAME)?.Dispose();
        add(OneShotLevelContext.NAME, _services.injectFields(new OneShotLevelContext(
            static reward => new RewardContext(reward, RewardContext.RewardContextType.LevelReward),
            static onClosed => GameSession.Instance?.getPopupManager().getPopup<WinPopup>(false)?.waitPopupClosing(onClosed))));
    }

    private void registerStrings()
    {
        _services.waitServices<IConfigProvider, ILanguageSettings>((configs, language) =>
        {
            var strings = new StringsContext(configs, language);
            add(StringsContext.NAME, strings);
            strings.fill();
        });
        _services.waitService<IConfigMonitor>(monitor =>
            monitor.onConfigsUpdated += () => _model.getContext<StringsContext>(StringsContext.NAME)?.fill());
    }

    private void add(string name, IDataContext context) => _model.registerContext(name, context);
}
