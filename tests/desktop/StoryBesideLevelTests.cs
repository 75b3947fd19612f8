using Velmora.Desktop;
using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Events;
using Velmora.Game.Level;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Screens;
using Velmora.Game.Rooms.Screens.Story;
using Xunit;
using static Velmora.Tests.Desktop.RoomGame;

namespace Velmora.Tests.Desktop;

/// <summary>What the two have to say about new furniture, when its owner goes off to a level instead of listening.</summary>
public sealed class StoryBesideLevelTests : IDisposable
{
    private const int KITCHEN = 3;

    private readonly string _folder = Directory.CreateTempSubdirectory("story").FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    /// <summary>The room is seen again behind a lost level, while the events show what was lost.</summary>
    [Fact]
    public void aRemarkWaitsUntilThePlayerIsBackFromALevelThatWasLostAndTriedAgain()
    {
        play(_folder, static async game =>
        {
            await Furnishing.goToRoom(game, KITCHEN);
            var honey = Furnishing.room.currentRoomConfig.items.Single(static item => item.isSpecial).id;
            Furnishing.room.addSpecialItemToCurrentRoom(honey, 0);
            await Furnishing.furnishUpTo(game, KITCHEN, honey);
            game.world.settings.setInt(RoomStory.SETTING, 1);
        });
        GameDriver.play(static async game =>
        {
            await putUpHoneyAndPlay(game);
            var events = new HeldEventFlows();
            var services = GameSession.getServiceLocator();
            services.unregisterService(services.getService<IGlobalEventFlowHandler>());
            services.registerService<IGlobalEventFlowHandler>(events);
            level.levelHistory.setMovesCount(1);
            swap();
            await game.shown(nameof(PreFailPopup), 30);
            await game.seconds(1);
            await game.tap("GiveUp");
            await game.seconds(2);
            picture(game, "lost");
            events.letGo();
            await game.tap("TryAgain");
            await game.seconds(3);
            picture(game, "again");
            await swipe(game);
            Assert.True(level.didPlayerMakeFirstMove);

            await leave(game);
            await game.tap("ExitLevelPopup/Panel/Body/Leave");
            await game.shown(nameof(StoryDialogPopup));
            await game.seconds(2);
            picture(game, "told");
            await game.tap("TouchZone");
            await game.gone(nameof(StoryDialogPopup));
            await game.seconds(2);
            await enterLevel(game);
        }, new WorldOptions { dataFolder = _folder, cacheFolder = Path.Combine(_folder, "cache") });
    }

    /// <summary>In a hurry: the curtains are still opening, for which the remark waits, and then the page of the level is there.</summary>
    private static async Task putUpHoneyAndPlay(GameDriver game)
    {
        DesktopGame.start(game.world);
        await game.until(() => game.reachable("Buttons/Play") != null, "the lobby");
        await game.tap("Buttons/Play");
        await game.until(() => game.reachable("Pick") != null, "the honey");
        await game.tap("Pick");
        await game.until(static () => !Furnishing.scene.isOpeningItem, "the honey to stand");
        RoomUIManager.instance!.onPlayButtonClicked();
        await game.tap("StartLevel");
        await game.shown("LevelView");
        await game.until(static () => level.isFullyGenerated, "the field");
        await rest(game);
    }
}
