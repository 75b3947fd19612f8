using System.Text.RegularExpressions;
using Velmora.Engine;
using Velmora.Game.Content.Localization;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Screens.Story;
using Velmora.Rooms;
using Velmora.Tools.Reliability;
using Xunit;

namespace Velmora.Tests.Desktop;

[Collection(nameof(Long))]
public class WholeHomeTests
{
    [Fact]
    public void allRoomsAreFurnishedThroughTheirStoriesInAnyOrderAndTheLastOneSaysSo()
    {
        var sources = new RoomSources(AssetFolder.find()).rooms;
        var later = sources.Where(static room => room.opensAfter > 0)
            .OrderBy(static room => room.opensAfter).ThenBy(static room => room.id).ToList();
        int[] rooms = [6, 3, 2, 5, 4, .. later.Select(static room => room.id)];
        List<string> states = [], heard = [], hidden = [];
        // What is clicked from the last piece of a room to the first moment at which the next one leaves the player alone.
        List<List<string>> changes = [[]];
        var run = new HomeRun(rooms)
        {
            isPatient = true,
            language = SystemLanguage.Russian,
            onClick = (game, target) =>
            {
                var room = HomeMaker.get<IRoomManager>().currentRoomId;
                var told = game.world.findAll<StoryMachine>().ConvertAll(story => $"{room} {story.activeState?.name}");
                states.AddRange(told);
                if (target == "TouchZone")
                    heard.AddRange(told);
                if (game.world.find<StoryDialogPopup>() is { } stage && game.world.findAll<StoryMachine>().Find(isAboutNewThing) is { } remark)
                    hidden.AddRange(new[] { StorySide.left, StorySide.right }
                        .Where(side => StoryDialogPopup.isComingOrShown(side.imageIn(stage)) && stage.isBoughtThingBehind(side))
                        .Select(_ => $"{room} {remark.activeState!.name}"));
                if (target == "BoxButton/Buy" && changes[^1].Count > 0)
                    changes.Add([]);
                else if (changes[^1].Count > 0 || HomeMaker.get<IRoomsMetadataProvider>().areAllItemsOpened(room))
                    changes[^1].Add(target);
            },
        };

        var outcome = run.play(quitsAfterEachStep: false).Split('\n');

        Assert.Equal(HomeMaker.NAME, outcome[0]);
        Assert.All(rooms.Prepend(1), room =>
        {
            var keepsakes = sources.Find(source => source.id == room)!.things.Count(static thing => thing.special);
            Assert.Contains(outcome, line => Regex.IsMatch(line, $"^room {room} furnished, [1-4] favourites, {keepsakes} keepsakes"));
            Assert.Contains($"{room} Arrival", states);
            Assert.Contains($"{room} {(room % 5 < 3 ? "Doubted" : "Loved")}", states);
        });
        // Nobody stands before the new thing that they speak about.
        Assert.Empty(hidden);
        Assert.Equal(rooms.Length + 1, changes.Count);
        // Where new doors open, one line more tells of them.
        Assert.All(changes.SkipLast(1).Index(), change => Assert.True(
            change.Item.Count < (later.Exists(room => room.opensAfter == change.Index + 1) ? 11 : 10),
            $"{change.Item.Count} clicks after room {(change.Index == 0 ? 1 : rooms[change.Index - 1])} before the next Play; docs/stories.md says how many lines there are: {string.Join(", ", change.Item)}"));
        // It is heard before the next room is chosen, and after the last one they say goodbye.
        Assert.Equal(["4 MoreDoors", "9 HollowWall", $"{rooms[^1]} Farewell"],
            heard.Where(static state => Regex.IsMatch(state, "MoreDoors|HollowWall|Farewell")).Distinct());
        Assert.EndsWith("level 1", outcome[^1]);

        static bool isAboutNewThing(StoryMachine story) =>
            Furnishing.room.currentRoomConfig.items.Find(static item => item.id == StoryMachine.globals.getText(RoomStory.BOUGHT_ITEM_ID)) is { } thing
            && story.activeState?.name == thing.name;
    }
}
