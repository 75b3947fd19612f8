using Velmora.Check;
using Velmora.Engine;
using Xunit;

namespace Velmora.Tests.Tools;

public class StoryCheckTests
{
    [Theory]
    [InlineData("""<RoomItemBoughAction itemIdToCompare="sofa"/>""", "the room has no sofa")]
    [InlineData("""<RoomItemsSwitch roomIdVariable="bought_item_id" compareTo="swing; hat" sendEvent="A; A"/>""", "the room has no hat")]
    [InlineData("""<ShowArrowAction toShowOn="PALETTE_ICON"/>""", "no arrow stands at PALETTE_ICON")]
    [InlineData("""<HideArrowAction toHide="SPECIAL_PROJECT"/>""", "no arrow stands at SPECIAL_PROJECT")]
    [InlineData("""<StoryLeftCharacterAppearAction name="oriska" text="noSuchLine"/>""", "there is no text noSuchLine")]
    [InlineData("""<Say who="Talvin_pose_1" en="Hello"/>""", "needs both en and ru")]
    [InlineData("""<ShowRoomRatePopupAction highRatingEvent="A"/>""", "rating events are not set")]
    public void aStoryThatNamesWhatIsNotThereIsRefused(string action, string problem) => GameDriver.play(_ =>
    {
        var check = new StoryCheck(new AssetCheck()) { things = ["swing"] };

        Assert.Contains(problem, Assert.Single(check.findProblems(read(action))));
        return Task.CompletedTask;
    });

    [Fact]
    public void anUnknownActionIsAnErrorThatSaysWhatWouldFit() => GameDriver.play(game =>
    {
        game.expectError("there is no StoryAction Sey; did you mean Say");
        Assert.Single(read("""<Sey/><WaitForCalm/>""").states[0].actions);
        return Task.CompletedTask;
    });

    private static StoryMachine read(string actions) =>
        Resources.parseTemplate(
            $"""<object name="room"><StoryMachine><state name="A" final="true">{actions}</state></StoryMachine></object>""",
            "story")!.get<StoryMachine>()!;
}
