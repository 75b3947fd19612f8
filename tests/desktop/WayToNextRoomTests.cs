using Velmora.Engine;
using Velmora.Game.Account.Progress;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Screens.Selection;
using Velmora.Tools.Reliability;
using Xunit;
using static Velmora.Tools.Reliability.HomeMaker;

namespace Velmora.Tests.Desktop;

public sealed class WayToNextRoomTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("velmora-way").FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    /// <summary>However the last words on a room were cut off, there is an arrow at the choice of rooms until another one is begun.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(5)]
    [InlineData(6)]
    [InlineData(9)]
    public void whoClosesTheGameDuringTheLastWordsOnARoomIsShownWhereToGo(int roomId)
    {
        RoomGame.play(_folder, async game =>
        {
            var player = get<IPlayerPersistenceManager>().player;
            player.name = HomeMaker.NAME;
            for (var id = 1; id < roomId; id++)
                player.rooms.getRoomSaveByRoomId(id).isFullyOpen = true;
            await Furnishing.furnishUpTo(game, roomId, null);
            Furnishing.save.inProgress = false;
            Furnishing.save.isOpenedFirstTime = true;
            get<IPlayerPersistenceManager>().saveSoon();
            await game.seconds(1);
        });
        RoomGame.play(_folder, async game =>
        {
            await hearOut(game);
            await game.seconds(12);
            await game.shown("RoomSelection/Arrow/Pointer");

            await game.tap("ChooseRoom");
            await game.shown(nameof(RoomSelectPopup));
            await game.seconds(1);
            await game.tap("RoomSelectPopup/Panel/Choice/Close");
            await game.gone(nameof(RoomSelectPopup));
            await game.shown("RoomSelection/Arrow/Pointer");
            await RoomGame.enterLevel(game);
            await RoomGame.leave(game);
            await game.shown("RoomSelection/Arrow/Pointer");

            await game.tap("ChooseRoom");
            await game.seconds(1);
            await game.tap("Begin");
            await game.until(static () => get<IRoomsProgression>().getRoomsInProgressCount() == 1 && RoomSceneManager.findInstance() is { isRoomInited: true }, "the next room");
            await hearOut(game);
            Assert.Null(game.world.find("RoomSelection/Arrow/Pointer"));
        }, withStories: true);
    }

    private static async Task hearOut(GameDriver game)
    {
        for (var calm = 0; calm < 4; await game.seconds(0.5f))
        {
            calm++;
            // The favourites, which a story shows, have one too.
            if (game.reachable("TouchZone") is not { } zone)
                continue;
            await game.tap(zone);
            calm = 0;
        }
    }
}
