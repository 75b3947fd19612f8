/*
 * Runs StoryMachine components, parsed from short XML stories, inside GameDriver.play and checks
 * which steps take effect and when. make parses and copies a story, and the copy is already
 * running when it returns. The nested Note action appends its text to the global "notes", which
 * the machines share, so one string shows which steps ran, in what order and how often. Pause
 * steps supply the waiting, and game.seconds lets it pass.
 */
using Velmora.Engine;
using Xunit;

namespace Velmora.Tests.Engine.Stories;

public class StoryMachineTests
{
    [Fact]
    public void actionsTakeTheirTurnsAndAnEventThatMustNotGetLostWaitsForItsState() => GameDriver.play(async game =>
    {
        var machine = make("""
            <StoryMachine keeps="done">
              <state name="Waiting" on="begin: Talk; done: End; noise: End"/>
              <state name="Talk" then="Waiting">
                <Note text="a"/> <Pause seconds="2" alongside="true"/> <Note text="b"/> <Pause seconds="1"/> <Note text="c"/>
              </state>
              <state name="End" final="true"><Note text="!"/></state>
            </StoryMachine>
            """);
        machine.send("begin");
        // Talk has no way for noise, and keeps names only done, so it is dropped. Had it been
        // kept, Waiting would go on to End at 2 s and the check for Waiting below would fail.
        machine.send("noise");
        Assert.Equal("ab", notes);
        await game.seconds(1.5f);
        // c follows the pause of 1 s, while the one alongside, which did not hold up b, lasts
        // until 2 s and keeps Talk active.
        Assert.Equal(("abc", "Talk"), (notes, machine.activeState!.name));
        await game.seconds(1);
        Assert.Equal("Waiting", machine.activeState!.name);

        machine.send("begin");
        // A second machine sends this while the first is in Talk. As done is kept, it waits until
        // Talk ends after 2 s and then leads from Waiting to End.
        make("<StoryMachine/>").broadcast("done");
        Assert.Equal("abcab", notes);
        await game.seconds(2.5f);
        Assert.Equal("abcabc!", notes);
    });

    [Fact]
    public void whatAStateLeftBehindNeverFinishesItsNextRunAndAMachineThatIsOffStandsStill() => GameDriver.play(async game =>
    {
        var machine = make("""
            <StoryMachine>
              <state name="Wait" on="again: Wait" then="End"><Pause seconds="1"/></state>
              <state name="End" final="true"><Note text="end"/></state>
            </StoryMachine>
            """);
        await game.seconds(0.8f);
        machine.send("again");
        // That makes 1.3 s: the first run's pause was due at 1 s, the second is due at 1.8 s, so a
        // note here could only come from the run left behind.
        await game.seconds(0.5f);
        Assert.Equal("", notes);
        machine.sceneObject.setActive(false);
        await game.seconds(2);
        Assert.Equal("", notes);
        machine.sceneObject.setActive(true);
        // No frame passes before this check, so setActive itself has to move the story on.
        Assert.Equal("end", notes);
    });

    [Fact]
    public void anOwnEventEndsTheStateAtOnceAndAFailingActionDoesNotHoldTheStory() => GameDriver.play(game =>
    {
        // Must come before make, which already runs First and logs the error.
        game.expectError("in the state First");
        make("""
            <StoryMachine>
              <state name="First"><Note text="fail"/><Note text="a" goTo="Second"/><Note text="never"/></state>
              <state name="Second" final="true"><Note text="b"/></state>
            </StoryMachine>
            """);
        Assert.Equal("ab", notes);
        return Task.CompletedTask;
    });

    [Fact]
    public void aStateCanBeginInItsMiddle() => GameDriver.play(game =>
    {
        var machine = make("""
            <StoryMachine>
              <state name="Wait" on="go: Talk"/>
              <state name="Talk" final="true"><Note text="a"/><Note text="b"/><Note text="c"/></state>
            </StoryMachine>
            """);
        machine.setState("Talk", 1);
        Assert.Equal("bc", notes);
        return Task.CompletedTask;
    });

    [Fact]
    public void aStoryCanSayItsLastStepAgainAndAtItsStartTheFirst() => GameDriver.play(async game =>
    {
        var machine = make("""<StoryMachine><state name="Talk" final="true"><Pause seconds="1"/><Note text="a"/><Note text="b"/><Pause seconds="1"/><Note text="c"/></state></StoryMachine>""");
        machine.stepBack();
        await game.seconds(1.5f);
        Assert.Equal("ab", notes);
        // The second pause is running at 1.5 s. Going back repeats b, the note before that pause,
        // and not a.
        machine.stepBack();
        Assert.Equal("abb", notes);
        await game.seconds(1.5f);
        Assert.Equal("abbc", notes);
    });

    [Theory]
    [InlineData("""<state name="A" then="Bee"/><state name="Be" final="true"/>""",
        "A leads to Bee, but there is no such state; did you mean Be?")]
    [InlineData("""<state name="A" on="go: B"/><state name="B"><Pause/></state>""", "nothing leaves the state B")]
    [InlineData("""<state name="A" final="true"/><state name="B" then="A"/>""", "nothing leads to the state B")]
    [InlineData("""<state name="A" final="true"><Note goTo="away"/></state>""", "A leads to away")]
    public void waysThatDoNotHoldTogetherAreNamed(string states, string problem) => GameDriver.play(_ =>
    {
        // The ways are read from the template itself, without the copy that make takes. The case
        // with away is found through the sentEvents of Note.
        var template = Resources.parseTemplate($"<object name=\"Story\"><StoryMachine>{states}</StoryMachine></object>", "story")!;
        Assert.Contains(StoryWays.findProblems(template.get<StoryMachine>()!), line => line.StartsWith(problem));
        return Task.CompletedTask;
    });

    private static string notes => StoryMachine.globals.getText("notes");

    private static StoryMachine make(string text) =>
        Resources.parseTemplate($"<object name=\"Story\">{text}</object>", "story")!.copy(null).get<StoryMachine>()!;

    private sealed class Note : StoryAction
    {
        [Field] private string _text = "";
        [Field] private string _goTo = "";

        public override IEnumerable<string> sentEvents => _goTo.Length > 0 ? [_goTo] : [];

        protected override void onEnter()
        {
            if (_text == "fail")
                throw new InvalidOperationException();
            StoryMachine.globals.set("notes", notes + _text);
            if (_goTo.Length > 0)
                send(_goTo);
            finish();
        }
    }
}
