using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.App.Session;
using Velmora.Game.Economy;
using Velmora.Game.Events.Conflicts;
using Velmora.Game.Rooms.Screens.Hud;
using Velmora.Game.Ui.Popups;
using Xunit;
using static Velmora.Tools.Reliability.HomeMaker;

namespace Velmora.Tests.Desktop;

/// <summary>The commands that buttons anywhere in the room find by their bare names.</summary>
public class RoomCommandTests
{
    [Fact]
    public void eachCommandOpensItsPopupAndNoOther() => RoomGame.play(null, async game =>
    {
        foreach (var (command, popup) in new[]
                 {
                     ("showMessagePopup", "MessagePopup"), ("showMessagesPopup", "MessagesPopup"), ("showSettingsPopup", "SettingsPopup"),
                     ("showShopPopup", "ShopPopup"),
                     ("showEarnMoreCoinsPopup", "EarnMoreCoinsPopup"), ("showBonusCreditsPopup", "BonusCreditsPopup"),
                     ("showAnimationCreditsPopup", "AnimationCreditsPopup"),
                     ("showGeneratorPopup", "GeneratorPopup"), ("showEditGroupPopup", "EditGroupPopup"),
                     ("showGroupConfirmationPopup", "GroupConfirmationPopup"),
                     ("showGroupSearchDetailsPopup", "GroupSearchDetailsPopup"), ("showGroupQuestPopup", "GroupQuestPopup"),
                     ("showPlayerNamePopup", "PlayerNamePopup"),
                     ("openNextDecorItem", "DecorItemsPopup"), ("showRoomSelectPopup", "RoomSelectPopup"),
                     ("showNoInternetConnectionPopup", "NoInternetConnectionPopup"),
                     ("showLanguagePopup", "LanguageSelectionPopup"), ("showSaveProgress", "SaveProgressPopup"),
                     ("requestDeleteUser", "RequestDeleteUserPopup"),
                     ("gotoGame", "StartLevelPopup"), ("gotoGameWithEvents", "StartLevelPopup"),
                 })
        {
            GameSession.getModel().runCommand(command);
            await game.frames(3);
            var open = Assert.Single(game.world.findAll<BasePopup>());
            Assert.Equal((command, popup), (command, open.name));
            open.hideWithoutAnswer();
            await game.gone(popup);
        }
    });

    [Fact]
    public void theLastLevelCanStillBePlayed() => RoomGame.play(null, async game =>
    {
        var levels = get<ILevelProgression>();
        foreach (var (level, popup) in new[] { (levels.getMaxLevel().id, "StartLevelPopup"), (levels.getMaxLevel().id + 1,
            "ComingSoonPopup") })
        {
            levels.setCurrentLevel(level, 1);
            GameSession.getModel().runCommand("gotoGame");
            (await game.shown(popup)).get<BasePopup>()!.hideWithoutAnswer();
            await game.gone(popup);
        }
    });

    [Fact]
    public void thePlayerIsToldWhyNoLivesAreForSale() => RoomGame.play(null, async game =>
    {
        List<string> hints = [];
        foreach (var hint in (string[])["unlimitedLives", "fullSetOfLives"])
            GameSession.getModel().registerListener(hint, value => hints.Add($"{hint} {value}"));

        GameSession.getModel().runCommand("showLivesPopup");
        get<ILivesManager>().setUnlimitedLives(60);
        GameSession.getModel().runCommand("showLivesPopup");
        await game.frames(3);
        Assert.Equal(["fullSetOfLives True", "fullSetOfLives False", "unlimitedLives True", "unlimitedLives False"], hints);
        Assert.Empty(game.world.findAll<BasePopup>());
    });

    [Fact]
    public void theViewOfTheWholeRoomSendsAllButtonsAwayAndBringsThemBack() => RoomGame.play(null, async game =>
    {
        var hud = GameSession.getModel().getContext<SceneUIContext>(SceneUIContext.NAME)!;
        foreach (var (command, areShown) in new[] { ("showRoomFullMode", false), ("hideRoomFullMode", true) })
        {
            GameSession.getModel().runCommand(command);
            await game.seconds(0.6f);
            Assert.Equal((areShown, areShown, !areShown),
                (game.reachable("Play/Body") != null, hud.getButtonContext(UIElement.ROOM_SELECTION).interactable, hud.showFullModeActive));
        }
    });

    [Fact]
    public void noButtonsOfTheRoomStandBehindALevelsGoalsWhereverThePlayerComesFrom() => RoomGame.play(null, async game =>
    {
        var hud = GameSession.getModel().getContext<SceneUIContext>(SceneUIContext.NAME)!;
        foreach (var command in new[] { "showEarnMoreCoinsPopup", "showAnimationCreditsPopup" })
        {
            GameSession.getModel().runCommand(command);
            await game.until(() => game.reachable("Buttons/Play") != null, "the way to the level");
            await game.tap(game.reachable("Buttons/Play")!);
            await game.shown("StartLevelPopup");
            await game.seconds(1.5f);
            Assert.Equal((command, false), (command, hud.getButtonContext(UIElement.ROOM_SELECTION).interactable));
            await game.press(Key.Escape);
            await game.gone("StartLevelPopup");
            await game.until(() => game.reachable("Play/Body") != null, "the room's buttons");
        }
    });

    [Fact]
    public void liveEventsWaitUntilTheSettingsAreClosed() => RoomGame.play(null, async game =>
    {
        var flows = get<IEventFlowConflictResolver>();
        GameSession.getModel().runCommand("showSettingsPopup");
        await game.seconds(1);
        Assert.True(flows.isActiveFlow(EventFlowTypes.Settings));
        await game.press(Key.Escape);
        await game.gone("SettingsPopup");
        Assert.False(flows.isActiveFlow(EventFlowTypes.Settings));
    });

    /// <summary>They would stick out around the smaller window of the languages.</summary>
    [Fact]
    public void theSettingsStepBackForTheLanguagesAndAreThereAgainHoweverHastilyThoseAreLeft() => RoomGame.play(null, async game =>
    {
        await open("WalletBar/Settings", "SettingsPopup");
        var settings = game.find("SettingsPopup/Panel").get<CanvasGroup>()!;
        foreach (var way in new[] { "", "Close", "Body/English", "Body/Russian" })
        {
            await open("SettingsPopup/Panel/Body/Language", "LanguageSelectionPopup");
            Assert.Equal(0, settings.alpha);
            var place = way == "" ? default : game.placeOf(game.find("LanguageSelectionPopup/Panel/" + way));
            for (var press = 0; press < 2; press++)
            {
                await (way == "" ? game.press(Key.Escape) : game.tap(place));
                await game.seconds(0.15f);
            }
            await game.gone("LanguageSelectionPopup");
            // The settings are only coming back.
            if (way != "")
                await game.tap(place);
            await game.seconds(1);
            Assert.Equal(["SettingsPopup"], game.world.findAll<BasePopup>().Select(static popup => popup.sceneObject.name));
            Assert.Equal(1, settings.alpha);
        }

        async Task open(string button, string popup)
        {
            await game.tap(button);
            await game.shown(popup);
            await game.seconds(0.8f);
        }
    });
}
