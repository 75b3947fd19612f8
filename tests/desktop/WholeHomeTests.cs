using Velmora.Engine;
using Velmora.Game.Content.Localization;
using Velmora.Game.Rooms.Scene;
using Velmora.Tools.Reliability;
using Xunit;

namespace Velmora.Tests.Desktop;

[Collection(nameof(Long))]
public class WholeHomeTests
{
    [Fact]
    public void allSixRoomsAreFurnishedThroughTheirStoriesInAnyOrderAndTheLastOneSaysSo()
    {
        List<string> states = [];
        var run = new HomeRun([6, 3, 2, 5, 4])
        {
            language = SystemLanguage.Russian,
            onClick = (game, _) => states.AddRange(game.world.findAll<StoryMachine>()
                .Select(static story => $"{HomeMaker.get<IRoomManager>().currentRoomId} {story.activeState?.name}")),
        };

        var outcome = run.play(quitsAfterEachStep: false).Split('\n');

        Assert.Equal(HomeMaker.NAME, outcome[0]);
        Assert.All(Enumerable.Range(1, 6), room =>
        {
            Assert.Matches($"^room {room} furnished, [1-4] favourites, {(room == 1 ? 0 : 1)} keepsakes", outcome[room]);
            Assert.Contains($"{room} Arrival", states);
            Assert.Contains($"{room} {(room % 5 < 3 ? "Doubted" : "Loved")}", states);
            Assert.Contains($"{room} Gift", states);
        });
        Assert.Equal(["4 Farewell"], states.Where(static state => state.EndsWith("Farewell")).Distinct());
        Assert.EndsWith("level 1", outcome[^1]);
    }
}
