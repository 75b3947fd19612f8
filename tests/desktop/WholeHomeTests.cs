using Velmora.Engine;
using Velmora.Game.Content.Localization;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Screens.Story;
using Velmora.Tools.Reliability;
using Xunit;

namespace Velmora.Tests.Desktop;

[Collection(nameof(Long))]
public class WholeHomeTests
{
    [Fact]
    public void allSixRoomsAreFurnishedThroughTheirStoriesInAnyOrderAndTheLastOneSaysSo()
    {
        List<string> states = [], hidden = [];
        // What is clicked from the last piece of a room to the first moment at which the next one leaves the player alone.
        List<List<string>> changes = [[]];
        var run = new HomeRun([6, 3, 2, 5, 4])
        {
            isPatient = true,
            language = SystemLanguage.Russian,
            onClick = (game, target) =>
            {
                var room = HomeMaker.get<IRoomManager>().currentRoomId;
                states.AddRange(game.world.findAll<StoryMachine>().Select(story => $"{room} {story.activeState?.name}"));
                if (game.world.find<StoryDialogPopup>() is { } stage && game.world.findAll<StoryMachine>().Find(isAboutNewThing) is { } told)
                    hidden.AddRange(new[] { StorySide.left, StorySide.right }
                        .Where(side => StoryDialogPopup.isComingOrShown(side.imageIn(stage)) && stage.isBoughtThingBehind(side))
                        .Select(_ => $"{room} {told.activeState!.name}"));
                if (target == "BoxButton/Buy" && changes[^1].Count > 0)
                    changes.Add([]);
                else if (changes[^1].Count > 0 || HomeMaker.get<IRoomsMetadataProvider>().areAllItemsOpened(room))
                    changes[^1].Add(target);
            },
        };

        var outcome = run.play(quitsAfterEachStep: false).Split('\n');

        Assert.Equal(HomeMaker.NAME, outcome[0]);
        Assert.All(Enumerable.Range(1, 6), room =>
        {
            Assert.Matches($"^room {room} furnished, [1-4] favourites, {(room == 1 ? 0 : 1)} keepsakes", outcome[room]);
            Assert.Contains($"{room} Arrival", states);
            Assert.Contains($"{room} {(room % 5 < 3 ? "Doubted" : "Loved")}", states);
        });
        // Nobody stands before the new thing that they speak about.
        Assert.Empty(hidden);
        Assert.Equal(6, changes.Count);
        // After the last room they say goodbye.
        Assert.All(changes.SkipLast(1), static clicks => Assert.True(clicks.Count < 10, $"{clicks.Count} clicks before the next Play: {string.Join(", ", clicks)}"));
        Assert.Equal(["4 Farewell"], states.Where(static state => state.EndsWith("Farewell")).Distinct());
        Assert.EndsWith("level 1", outcome[^1]);

        static bool isAboutNewThing(StoryMachine story) =>
            Furnishing.room.currentRoomConfig.items.Find(static item => item.id == StoryMachine.globals.getText(RoomStory.BOUGHT_ITEM_ID)) is { } thing
            && story.activeState?.name == thing.name;
    }
}
