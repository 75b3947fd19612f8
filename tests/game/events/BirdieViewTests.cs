using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Ui.Binding;
using Xunit;

namespace Velmora.Tests.Game.Events;

/// <summary>The birdie bounty's views that no screen of the game has yet.</summary>
public sealed class BirdieViewTests : IDisposable
{
    private readonly World _world = new();

    public BirdieViewTests() => GameSession.enableUnitTests();

    public void Dispose() => _world.Dispose();

    [Theory]
    [InlineData(3, 1, "0312")]
    [InlineData(2, 2, "0123")]
    public void thePlayersRowIsLitClimbsAndSaysThatItIsThere(int from, int to, string expected)
    {
        var (context, start, calls) = (new DataContext(), new SceneEvent(), new List<string>());
        (context["start"], context["from"], context["to"]) = (start, from, to);
        context["light"] = () => calls.Add("lit");
        Model.instance.registerContext("birds", context);
        var list = make("<VerticalGroup spacing='5'/><ScrollItemMover duration='0.5'/>"
            + "<EarlyBirdLeaderboardDataPresenter eventToStart='.birds.start' fromKey='birds.from' toKey='birds.to' commandToHightlightPlayerCard='birds.light' commandToComplete='birds.done'/>"
            + string.Concat(Enumerable.Range(0, 4).Select(static i => $"<object name='{i}' rect='center 100x20'/>")));
        context["done"] = () => calls.Add(string.Concat(Enumerable.Range(0, 4).Select(i => list.transform.child(i).sceneObject.name)));
        context["start"] = start;

        start.invoke();
        frames(60);
        Assert.Equal(["lit", expected], calls);

        list.setActive(false);
        start.invoke();
        list.setActive(true);
        frames(60);
        Assert.Equal(2, calls.Count);
    }

    [Theory]
    [InlineData(false, 50, 80)]
    [InlineData(true, 5, 35)]
    public void aTooltipFadesAfterAWhileOrAtTheFirstTouch(bool isTouched, int lastFullFrame, int firstEmptyFrame)
    {
        var tooltip =
            make("<Label text='Tap the feeder'/><EarlyBirdTooltipController tooltip='.' delayToHideTooltip='1' fadeOutDuration='0.3'/>")
                .get<Label>()!;
        frames(5);
        if (isTouched)
            RawInput.current.add(new InputEvent(InputKind.FingerDown, 0, new(100, 100)));
        frames(lastFullFrame - 5);
        Assert.Equal(1, tooltip.color.a);
        frames(firstEmptyFrame - lastFullFrame);
        Assert.Equal(0, tooltip.color.a);
    }

    private static SceneObject make(string content) =>
        Resources.parseTemplate($"<object rect='center 400x400'>{content}</object>", "test")!.copy();

    private void frames(int count)
    {
        for (var i = 0; i < count; i++)
            _world.frame();
    }
}
