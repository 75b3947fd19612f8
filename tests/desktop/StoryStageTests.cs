using Velmora.Engine;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Registry;
using Velmora.Game.App.Session;
using Velmora.Game.Rooms.Screens;
using Velmora.Game.Rooms.Screens.Hud;
using Velmora.Game.Rooms.Screens.Story;
using Xunit;

namespace Velmora.Tests.Desktop;

public class StoryStageTests
{
    private static IServiceLocator services => GameSession.getServiceLocator();

    private static SceneUIContext hud => GameSession.getModel().getContext<SceneUIContext>(SceneUIContext.NAME)!;

    private static bool isPlayUsable => hud.getButtonContext(UIElement.PLAY_BUTTON).interactable;

    [Fact]
    public void aDialogueSendsTheButtonsAwayAndWhatWaitsForItComesOnceAfterIt() => RoomGame.play(null, async game =>
    {
        var monitor = services.getService<IDialogMonitor>();
        var calls = "";
        monitor.ensureDialogsCompleted(() => calls += "a");
        var dialog = StoryDialogPopup.open();
        monitor.ensureDialogsCompleted(() => calls += "b");
        monitor.ensureDialogsCompleted(() => calls += "c");
        dialog.leftCharacter.sprite = services.getService<ICharactersProvider>().getCharacter(StoryDialogCharacters.Oriska_pose_8);
        dialog.animator.setTrigger(CharacterAnimationTriggers.SHOW_LEFT_CHARACTER_SIDE);
        dialog.setLeftName("Oriska\n");
        dialog.setLeftText("Now the window needs a nice new curtain, and then we shall see what else is in that box!");
        await dialog.showLeftCharacter();
        await game.seconds(2);
        Assert.Equal(("a", false), (calls, isPlayUsable));

        dialog.hideWithoutAnswer();
        await game.gone(nameof(StoryDialogPopup));
        Assert.Equal(("abc", true), (calls, isPlayUsable));

        // Between a remark about new furniture and the choice of its look, the buttons stay away.
        (RoomUIManager.instance!.abilityToShowUI, RoomUIManager.instance.roomMode) = (false, RoomUIManager.RoomMode.AssetOpenFlow);
        StoryDialogPopup.open();
        await game.seconds(1);
        dialog.hideWithoutAnswer();
        await game.gone(nameof(StoryDialogPopup));
        Assert.False(isPlayUsable);
    });

    [Fact]
    public void onlyANameIsNeededSinceAPictureIsProposedAndItsBlanksDontCount() => RoomGame.play(null, async game =>
    {
        var player = services.getService<IPlayerPersistenceManager>().player;
        GameSession.getModel().runCommand("showPlayerNamePopup");
        await game.seconds(1);
        var confirm = game.find("Confirm").get<Button>()!;
        Assert.Equal(2, player.avatarId);
        await game.tap(game.find("Avatars").transform.child(4).sceneObject);
        await game.frames(2);
        await game.type("  ");
        await game.press(Key.Enter);
        await game.frames(2);
        Assert.Equal((false, "buttonGrey"), (confirm.isUsable, confirm.content!.sceneObject.get<Label>()!.style));
        await game.type("Мирра ");
        Assert.Equal((true, "button"), (confirm.isUsable, confirm.content!.sceneObject.get<Label>()!.style));

        await game.press(Key.Enter);
        Assert.Equal(("Мирра", 6), (player.name, player.avatarId));
    });
}
