using Velmora.Engine;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Screens.Selection;
using Velmora.Game.Rooms.Screens.Special;
using Velmora.Game.Rooms.Screens.Story;
using Velmora.Game.Ui.Binding.Placing;
using Velmora.Tools.Reliability;
using Xunit;
using static Velmora.Tools.Reliability.HomeMaker;

namespace Velmora.Tests.Desktop;

public class RoomSelectionTests
{
    private static RoomsContext rooms => GameSession.getModel().getContext<RoomsContext>(RoomsContext.NAME)!;

    private static RoomsSave saves => get<IPlayerPersistenceManager>().player.rooms;

    private static string cards => string.Join(' ', rooms.cards.Select(static card =>
        card.getRoomId() + (card.furnished ? "f" : "") + (card.locked ? "l" : "") + (card.selectMode ? "b" : "")
        + (card.selected ? "*" : "")));

    [Fact]
    public void finishedRoomsComeFirstOneRoomIsFurnishedAtATimeAndALockedOneCannotBeEntered() => RoomGame.play(null, async game =>
    {
        Assert.Null(game.world.find("ChooseRoom"));
        saves.getRoomSaveByRoomId(4).isFullyOpen = true;
        await Furnishing.goToRoom(game, 4);
        await game.tap("ChooseRoom");
        Assert.Equal("4f 2b* 3b 5b 6b 0", cards);
        Assert.Equal(get<IRoomsMetadataProvider>().getRoomPreviewResources(4).getFinishedSprite()!.name,
            ((Sprite)rooms.cards[0]["image"]!).name);

        await game.seconds(1);
        await game.tap(game.find(rooms.cards[2].id).child("Card")!);
        await game.seconds(0.5f);
        var old = Furnishing.scene;
        await game.tap("Begin");
        run(1, "commandBeginRoom");
        await game.until(() => !Lifetime.exists(old) && RoomSceneManager.findInstance() is { isRoomInited: true }, "the kitchen");
        await game.seconds(2);
        await game.tap("ChooseRoom");
        Assert.Equal(("4f 3* 2l 5l 6l 0", "Our home"), (cards, rooms["title"]));
        await game.seconds(1);

        run(2, "commandClickRoom");
        await game.tap("GoIn");
        await game.gone(nameof(RoomSelectPopup));
        Assert.Equal(3, get<IRoomManager>().currentRoomId);
        await game.seconds(1);
        await game.tap("NextDecorButton");
        await game.seconds(1);
        Assert.Equal(Furnishing.room.roomProgression.getAllItemsCount(),
            game.world.findAll<BindObjectAsChild>().Count(static place => place.sceneObject.getInChildren<Graphic>() != null));
    });

    [Fact]
    public void aRoomIsIntroducedOnceWithAllThatTheTwoHaveToSay() => RoomGame.play(null, async game =>
    {
        await Furnishing.goToRoom(game, 2);
        var two = get<IConfigProvider>().getConfig<RoomsConfig>().getRoom(2)!.characters;
        two.left.character = StoryDialogCharacters.None;
        foreach (var (left, right, voices) in new[] { ("a", "b", "L R L R -"), ("", "b", "L R R -"), ("a", "",
            "L R L -"), ("", "", "L R -") })
        {
            (two.left.dialog2, two.right.dialog2, saves.getRoomSaveByRoomId(2).dialogsShown) = (left, right, false);
            rooms.introduceRoom();
            List<string> heard = [];
            for (var model = GameSession.getModel(); game.world.find<IntroDialogPopup>() is { isHidingNow: false };)
            {
                model.runCommand("introDialog.showDialog");
                heard.Add(model.getValue<bool>("introDialog.leftBubble")
                    ? "L"
                    : model.getValue<bool>("introDialog.rightBubble") ? "R" : "-");
            }
            // The last click closes the popup.
            Assert.Equal(voices + " -", string.Join(' ', heard));
            var stage = game.find<IntroDialogPopup>().sceneObject;
            Assert.Equal((false, true), (stage.child("Left")!.activeSelf, stage.child("Right")!.activeSelf));
            await game.gone(nameof(IntroDialogPopup));
            rooms.introduceRoom();
            Assert.Null(game.world.find<IntroDialogPopup>());
        }
    });

    [Fact]
    public void aGameKilledDuringTheFirstWordsInANewRoomBeginsThemAgainAndOnlyThen()
    {
        var root = Directory.CreateTempSubdirectory("velmora-words").FullName;
        try
        {
            var visits = new List<string>();
            visit(async game =>
            {
                get<IPlayerPersistenceManager>().player.name = "Mirra";
                saves.getRoomSaveByRoomId(1).isOpenedFirstTime = saves.getRoomSaveByRoomId(1).isFullyOpen = true;
                await Furnishing.goToRoom(game, 2);
                await note(game);
            });
            visit(note);
            visit(async game =>
            {
                await note(game);
                await hear(game, "TouchZone", nameof(StoryDialogPopup));
            });
            visit(note);
            Assert.Equal([nameof(StoryDialogPopup), nameof(StoryDialogPopup), nameof(StoryDialogPopup), ""], visits);

            // The next start finds what lies on the disk a second after the last words.
            void visit(Func<GameDriver, Task> story)
            {
                var folder = Path.Combine(root, visits.Count.ToString());
                RoomGame.play(folder, async game =>
                {
                    await story(game);
                    await game.seconds(1);
                    KilledGame.copyFiles(folder, Path.Combine(root, visits.Count.ToString()));
                }, withStories: true);
            }

            async Task note(GameDriver game)
            {
                await game.seconds(3);
                visits.Add(game.world.find<IntroDialogPopup>()?.name ?? game.world.find<StoryDialogPopup>()?.name ?? "");
            }
        }
        finally
        {
            Directory.Delete(root, true);
        }

        static async Task hear(GameDriver game, string target, string popup)
        {
            while (game.world.find(popup) != null)
            {
                if (game.reachable(target) is { } button)
                    await game.tap(button);
                else if (game.reachable("Close") is { } close)
                    await game.tap(close);
                await game.seconds(0.3f);
            }
        }
    }

    [Fact]
    public void theListOfThingsStartsAtTheNextOneAndOnlyFoundFavouritesCount() => RoomGame.play(null, async game =>
    {
        await Furnishing.furnishUpTo(game, 2, "asset_4");
        GameSession.getModel().runCommand("openNextDecorItem");
        Assert.Equal(3, GameSession.getModel().getValue<int>("decorItems.index"));

        saves.getRoomSaveByRoomId(2).favoriteItems = 2;
        var favourites = GameSession.getModel().getContext<SpecialItemsPopupContext>(SpecialItemsPopupContext.NAME)!;
        favourites.fillContextData();
        Assert.Equal([true, true, false, false], favourites.favoriteItemsInPopup.List.Select(static favourite => favourite["collected"]));
    });

    private static void run(int card, string command) => GameSession.getModel().runCommand(rooms.cards[card].pathWithDot + command);
}
