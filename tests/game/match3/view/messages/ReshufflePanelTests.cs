using Velmora.Engine;
using Velmora.Game.Match3.View.Messages;
using Xunit;

namespace Velmora.Tests.Game.Match3.View.Messages;

public class ReshufflePanelTests
{
    [Theory]
    [InlineData(true, "NoMoves Shuffling")]
    [InlineData(false, "NoMoves Shuffling NoPossibleMoves")]
    public void theTextsFollowEachOther(bool isSuccess, string expected) => GameDriver.play(async game =>
    {
        new SceneObject("Camera") { tag = "MainCamera" }.add<Camera>();
        var panel = Resources.load<SceneObject>("Prefabs/GameScene/FieldMessages")!.copy().getInChildren<ReshufflePanel>()!;
        await game.frames();
        for (var round = 0; round < 2; round++)
        {
            var seen = new List<string>();
            var starts = 0;
            var ends = 0;
            panel.showNoMovesText(() =>
            {
                starts++;
                World.current.delays.add(0.7f, false, () => panel.onEndReshuffle(isSuccess, () => ends++));
            });
            while (ends == 0)
            {
                if (panel.sceneObject.getAllInChildren<Label>().Find(static label => label.enabled) is { } shown
                    && !seen.Contains(shown.name))
                    seen.Add(shown.name);
                await game.frames();
            }
            Assert.Equal((expected, 1), (string.Join(' ', seen), starts));
            Assert.DoesNotContain(panel.sceneObject.getAllInChildren<Label>(), static label => label.enabled);
        }
    }, longest: 30);

    [Fact]
    public void aLevelThatIsLeftHearsNothingMore() => GameDriver.play(async game =>
    {
        new SceneObject("Camera") { tag = "MainCamera" }.add<Camera>();
        var screen = Resources.load<SceneObject>("Prefabs/GameScene/FieldMessages")!.copy();
        var panel = screen.getInChildren<ReshufflePanel>()!;
        await game.frames();
        panel.showNoMovesText(static () => Assert.Fail("The pieces of a level that was left are shuffled."));
        await game.seconds(0.5f);
        screen.setActive(false);
        screen.setActive(true);
        await game.seconds(3);
    });
}
