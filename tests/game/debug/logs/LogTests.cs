using Velmora.Engine;
using Velmora.Game.App.Session;
using Xunit;

namespace Velmora.Tests.Game.Debug.Logs;

public class LogTests
{
    [Theory]
    [InlineData("Log", "<color=white>calm</color>\n")]
    [InlineData("Warnings", "<color=yellow>odd</color>\n")]
    [InlineData("Errors", "<color=red>wrong</color>\n")]
    [InlineData("All Log", "<color=white>calm</color>\n<color=yellow>odd</color>\n<color=red>wrong</color>\n")]
    public void eachPageShowsItsKindOfWhatWasLoggedBeforeItOpened(string page, string expected) => GameDriver.play(async game =>
    {
        game.expectError("wrong");
        var console = create();
        Log.info("calm");
        Log.warning("odd");
        Log.error("wrong");
        await game.frames(2);
        console.setActive(true);
        await game.tap("Tabs/" + page);
        await game.frames(2);
        Assert.Equal(expected, game.find("Lines").get<Label>()!.text);
    });

    [Theory]
    [InlineData(71, 1)]
    [InlineData(72, 23)]
    public void theOldestLinesMakeRoom(int count, int first) => GameDriver.play(async game =>
    {
        create().setActive(true);
        for (var i = 1; i <= count; i++)
            Log.info($"{i}");
        await game.frames(2);
        Assert.Equal(string.Concat(Enumerable.Range(first, count - first + 1).Select(static i => $"<color=white>{i}</color>\n")),
            game.find("Lines").get<Label>()!.text);
    });

    [Fact]
    public void aWholeReplyOfTheServerDoesNotBurstThePage() => GameDriver.play(async game =>
    {
        create().setActive(true);
        Log.info(new string('x', 100_000));
        await game.frames(2);
        Assert.InRange(game.find("Lines").transform.rect.height, 24, 400);
    });

    [Fact]
    public void theConsoleSwitchesTheFrameTimeOnAndOff() => GameDriver.play(async game =>
    {
        var console = create();
        foreach (var isShown in new[] { true, false })
        {
            console.setActive(true);
            await game.tap("FrameTime");
            await game.seconds(2);
            Assert.Equal(isShown ? ["16.7 ms (60 fps)"] : [], game.world.findAll<Label>().Select(static label => label.text));
        }
    });

    private static SceneObject create()
    {
        GameSession.enableUnitTests();
        new SceneObject("Camera") { tag = "MainCamera" }.add<Camera>();
        return Resources.load<SceneObject>("Reporter")!.copy().child("Console")!;
    }
}
