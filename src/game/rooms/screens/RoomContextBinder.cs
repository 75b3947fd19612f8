using Velmora.Game.App.Session;
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Events;
using Velmora.Game.Core.Haptics;
using Velmora.Game.Core.Sound;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Lives;
using Velmora.Game.Economy.Rewards.Chest;
using Velmora.Game.Economy.Store;
using Velmora.Game.Economy.Wallet;
using Velmora.Game.Events.Credits;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Level.Tutorial.Prelevel;
using Velmora.Game.Net.Screens;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Screens.Hud;
using Velmora.Game.Settings;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Rooms.Screens;

/// <summary>Gives the room's screens their commands. Each load of the room puts in its own.</summary>
public sealed partial class RoomContextBinder
{
    private RoomUIManager _uiManager = null!;

    private static IModel model => GameSession.getModel();

    public void init(RoomSceneManager scene, RoomUIManager uiManager)
    {
        _uiManager = uiManager;
        add("showSettingsPopup", showSettingsPopup);
        add("showShopPopup", () => uiManager.showPopup<ShopPopup>());
        add("showCoinsInShop", () => uiManager.showPopup<ShopPopup>()?.turnToCoins());
        add("showLivesPopup", showLivesPopup);
        add("showHelperTicketsHintPopup", () => model.getContext<WalletContext>(WalletContext.NAME)!.setHelperTicketsArrowState(false));
        add("showRoomFullMode", () => model.getContext<SceneUIContext>(SceneUIContext.NAME)!.showFullRoom());
        add("hideRoomFullMode", () => model.getContext<SceneUIContext>(SceneUIContext.NAME)!.hideFullRoom());
        add("gotoGame", uiManager.onPlayButtonClicked);
        add("showNoInternetConnectionPopup", () => uiManager.showPopup<NoInternetConnectionPopup>());
        add("showLanguagePopup", () => uiManager.showPopup<LanguageSelectionPopup>());
        model.registerContext(PrelevelTutorialContext.NAME, new PrelevelTutorialContext(GameSession.service<ILocalizationManager>()));
        var language = new LanguageContext();
        // The town's people and clubs have names in each, and the server tells them.
        language.chosen += static () => GameSession.Instance!.uploadUserData(static _ => { });
        model.registerContext(LanguageContext.NAME, language);
        addSetting("soundSetting", isMuted => changeSound(sounds => sounds.onToggleSound(isMuted)));
        addSetting("musicSetting", isMuted => changeSound(sounds => sounds.onToggleMusic(isMuted)));
        addSetting("vibrationSetting", isMuted => GameSession.service<IHapticEffectPlayer>().setMute(isMuted));
        GameSession.service<IEventManager>().invoke(RoomSceneEvents.COMMANDS_BOUND);
        bindFeatures();
        bindPlayerName();
        bindRoom(scene.roomDataManager);
        bindBlueprint(scene);
        bindStory(scene, bindRoomSelection(scene.roomDataManager));
    }

    /// <summary>Features whose screens open from the room put in their commands and contexts, each with one line.</summary>
    private void bindFeatures()
    {
        // Rewards and the shop
        RewardCommands.bind(_uiManager);

        // Live events
        add(PlayWithEvents.COMMAND, new PlayWithEvents(GameSession.getServiceLocator(), _uiManager.onPlayButtonClicked).run);
        CreditsCommands.bind();

        // Clubs

        // Inbox, account and settings
        SettingsCommands.bind();
    }

    /// <summary>Stores a command at the root, where buttons find it by its bare name.</summary>
    public static void add(string name, Action command) => model.getRootContext()[name] = command;

    private static void addSetting(string name, Action<bool> command) =>
        model.getRootContext()[name] = (Action<object?>)(isMuted => command((bool)isMuted!));

    private static void changeSound(Action<SoundManager> change)
    {
        if (SoundManager.instance is not { } sounds)
            return;
        change(sounds);
        sounds.onToggleClick();
    }

    /// <summary>Views answer a value that is true for a moment with a hint in place of the popup.</summary>
    private static void pulse(string name)
    {
        model.getRootContext()[name] = true;
        model.getRootContext()[name] = false;
    }

    private void showLivesPopup()
    {
        var lives = GameSession.service<ILivesManager>();
        if (lives.areLivesUnlimited())
        {
            pulse("unlimitedLives");
            return;
        }
        if (lives.hasMaxLives())
        {
            pulse("fullSetOfLives");
            return;
        }
        GameSession.service<IPurchasePointMonitor>().setState(PurchasePointType.NO_MORE_LIVES_POPUP_ROOM);
        _uiManager.showPopup<MoreLivesPopup>();
    }
}
