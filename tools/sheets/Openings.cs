using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Game.Account.Login;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Content;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Localization;
using Velmora.Game.Content.Progress;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Lives;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Rewards.Chest;
using Velmora.Game.Economy.Rewards.Flights;
using Velmora.Game.Economy.Wallet;
using Velmora.Game.Events.Credits.Screens;
using Velmora.Game.Events.Generator.Screens;
using Velmora.Game.Events.Island.Screens;
using Velmora.Game.Events.Luck.Screens;
using Velmora.Game.Level.Tutorial;
using Velmora.Game.Net.Screens;
using Velmora.Game.Rooms.Screens.Hud;
using Velmora.Game.Rooms.Screens.Popups;
using Velmora.Game.Rooms.Screens.Story;
using Velmora.Game.Ui.Popups;

namespace Velmora.Tools.Sheets;

/// <summary>
/// How popups come up that are told something by whoever opens them. For all others the command "show…" of their name is enough, or
/// the popup alone: a new popup needs a line here only where its picture would lack something.
/// </summary>
public static class Openings
{
    private const int REWARD = 6;

    /// <summary>Of daily luck: some are over, and some are to come.</summary>
    private const int DAY = 3;

    private static readonly Dictionary<string, string> _commands = new()
    {
        ["DecorItemsPopup"] = "openNextDecorItem",
        ["FacebookLoginPopup"] = "facebook.showFBLoginPopup",
        ["PiggyBankPopup"] = "piggyBank.showPopup",
    };

    private static readonly Dictionary<Type, Action> _actions = new()
    {
        [typeof(AccountConflictPopup)] = static () =>
        {
            var here = Visitor.get<IPlayerPersistenceManager>().player;
            show<AccountConflictPopup>().setupAccounConflictPopup(here, new PlayerData { currentLevel = 24 }, static _ => { });
        },
        [typeof(AnimationCreditsNeedMorePopup)] = static () =>
        {
            offerAnimation();
            show<AnimationCreditsNeedMorePopup>();
        },
        [typeof(AnimationCreditsUnlockPopup)] = static () =>
        {
            offerAnimation();
            show<AnimationCreditsUnlockPopup>();
        },
        [typeof(DailyLuckUniversalPopup)] = static () =>
        {
            var days = JObject.Parse(File.ReadAllText(Path.Combine(BuiltInContent.root, "Data/Server/dailyLuck.json")))["rewardIds"]!;
            var model = GameSession.getModel();
            var reward = Visitor.get<IConfigProvider>().getConfig<RewardsConfig>().getReward((int)days[DAY - 1]!)!;
            var balances = RewardFlyHelper.CurrencyState.endingAt(Visitor.get<ICurrencyManager>().getCurrency, reward);
            show<DailyLuckUniversalPopup>().Initialize(DAY, reward, new RewardFlyHelper(
                model.getContext<WalletContext>(WalletContext.NAME), model.getContext<SceneUIContext>(SceneUIContext.NAME), balances));
        },
        [typeof(ErrorPopup)] = static () => GameSession.Instance!.showErrorPopup("No internet connection available", null),
        [typeof(GeneratorRewardPopup)] = static () =>
        {
            GameSession.getModel().getContext<LimitedTimeGeneratorContext>(LimitedTimeGeneratorContext.NAME)!.setCurrentPeriod(3, 10);
            gift().setPopupTypeToShow(typeof(GeneratorRewardPopup)).showPopup();
        },
        [typeof(IslandQuestPopup)] = static () =>
            GameSession.getModel().getContext<IslandQuestContext>(IslandQuestContext.NAME)!.showPopupWithState(IslandQuestPopupState.INTRO),
        [typeof(MandatoryUpdatePopup)] = static () =>
        {
            GameSession.getModel()
                .registerContext(MandatoryUpdateContext.NAME, new MandatoryUpdateContext("A garden behind the house\nNew neighbours\n"));
            show<MandatoryUpdatePopup>();
        },
        [typeof(MoreLivesPopup)] = static () =>
        {
            for (var lives = Visitor.get<ILivesManager>(); lives.getLives() > 0;)
                lives.removeLife();
            show<MoreLivesPopup>();
        },
        [typeof(ProgressScreen)] = static () =>
        {
            var bar = new ProgressBarController(GameSession.getModel(), static () => GameSession.Instance!.getPopupManager());
            (bar.text, bar.progress) = (translate("progressTitle"), 0.4f);
            show<ProgressScreen>();
        },
        [typeof(RedeemPopup)] = static () =>
        {
            var offer = new RedeemPopupContext { price = 5 };
            offer.setData(new CurrencyItem(CurrencyTypes.TICKETS, 2), new CurrencyItem(CurrencyTypes.CRYSTALS, 30));
            GameSession.getModel().registerContext(RedeemPopupContext.NAME, offer);
            show<RedeemPopup>();
        },
        [typeof(RoomRewardPopup)] = static () => gift().setPopupTypeToShow(typeof(RoomRewardPopup))
            .setCharacterSprite(Visitor.get<ICharactersProvider>().getCharacter(StoryDialogCharacters.Oriska_pose_13))
            .setCharacterText(translate("roomBedroomLoved")).setCharacterName(translate("oriska")).showPopup(),
        [typeof(ShowRewardsPopup)] = static () => show<ShowRewardsPopup>().show(Visitor.get<IRewardManager>().getRewardById(REWARD)),
        [typeof(SnapshotFeedbackScreen)] = static () =>
        {
            var room = new Sprite(Screenshot.take());
            show<SnapshotFeedbackScreen>().snapshotImage.sprite = room;
        },
        [typeof(TutorialPopup)] = static () =>
            show<TutorialPopup>().setData(translate("tutorialSwap"), TutorialPopup.Layout.BOTTOM, true, false, static () => { }),
        [typeof(UniversalRewardPopup)] = static () => gift().showPopup(),
        [typeof(WarningPopup)] = static () => show<WarningPopup>().initialize(translate("levelUnavailable")),
    };

    public static void open(Type popup)
    {
        if (_actions.TryGetValue(popup, out var action))
            action();
        else if (_commands.TryGetValue(popup.Name, out var command))
            GameSession.getModel().runCommand(command);
        else if (GameSession.getModel().getRootContext()["show" + popup.Name] is Action show)
            show();
        else
            World.current.find<SimplePopupManager>()!.showPopup(popup);
    }

    private static T show<T>() where T : BasePopup => GameSession.Instance!.getPopupManager().showPopup<T>()!;

    private static string translate(string key) => Visitor.get<ILocalizationManager>().translate(key);

    private static IUniversalRewardPopupController gift() => Visitor.get<IUniversalRewardPopupController>().setRewardId(REWARD);

    private static void offerAnimation() =>
        GameSession.getModel().registerContext(AnimationCreditsUnlockPopupContext.NAME, new AnimationCreditsUnlockPopupContext(
            static () => GameSession.Instance!.getPopupManager(), Visitor.get<ILocalizationManager>(), Visitor.get<IDialogMonitor>(),
            GameSession.Instance!, 5, true));
}
