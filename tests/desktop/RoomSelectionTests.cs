using Velmora.Engine;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Screens.Selection;
using Velmora.Game.Ui.Binding.Placing;
using Xunit;
using static Velmora.Tools.Reliability.HomeMaker;

namespace Velmora.Tests.Desktop;

public class RoomSelectionTests
{
    private static RoomsContext rooms => GameSession.getModel().getContext<RoomsContext>(RoomsContext.NAME)!;

    private static RoomsSave saves => get<IPlayerPersistenceManager>().player.rooms;

    private static string cards => string.Join(' ', rooms.cards.Select(static card =>
        card.getRoomId() + (card.furnished ? "f" : "") + (card.locked ? "l" : "") + (card.selectMode ? "b" : "") + (card.selected ? "*" : "")));

    [Fact]
    public void finishedRoomsComeFirstOneRoomIsFurnishedAtATimeAndALockedOneCannotBeEntered() => RoomGame.play(null, async game =>
    {
        Assert.Null(game.world.find("ChooseRoom"));
        saves.getRoomSaveByRoomId(4).isFullyOpen = true;
        await Furnishing.goToRoom(game, 4);
        await game.tap("ChooseRoom");
        Assert.Equal("4f 2b* 3b 5b 6b 0", cards);

        await game.seconds(1);
        await game.tap(game.find(rooms.cards[2].id).child("Card")!);
        await game.seconds(0.5f);
        var old = Furnishing.scene;
        await game.tap("Begin");
        run(1, "commandBeginRoom");
        await game.until(() => !Lifetime.exists(old) && RoomSceneManager.findInstance() is { isRoomInited: true }, "the kitchen");
        await game.seconds(2);
        await game.tap("ChooseRoom");
        Assert.Equal("4f 3* 2l 5l 6l 0", cards);
        await game.seconds(1);

        run(2, "commandClickRoom");
        await game.tap("GoIn");
        await game.gone(nameof(RoomSelectPopup));
        Assert.Equal(3, get<IRoomManager>().currentRoomId);
        await game.seconds(1);
        await game.tap("NextDecorButton");
        await game.seconds(1);
        Assert.Equal(Furnishing.room.roomProgression.getAllItemsCount(), game.world.findAll<BindObjectAsChild>().Count(static place => place.sceneObject.getInChildren<Graphic>() != null));
    });

    private static void run(int card, string command) => GameSession.getModel().runCommand(rooms.cards[card].pathWithDot + command);
}
