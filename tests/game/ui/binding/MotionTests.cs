using System.Numerics;
using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Binding.Scrolling;
using Velmora.Game.Ui.Binding.Seen;
using Velmora.Game.Ui.Binding.Tweens;
using Velmora.Spare.Ui;
using Xunit;

namespace Velmora.Tests.Game.Ui.Binding;

public sealed class MotionTests : IDisposable
{
    private readonly World _world = new();
    private readonly DataContext _context = new();
    private readonly List<string> _calls = [];

    public MotionTests()
    {
        GameSession.enableUnitTests();
        Model.instance.registerContext("room", _context);
    }

    public void Dispose() => _world.Dispose();

    [Theory]
    [InlineData("<HorizontalGroup spacing='20' padding='0'/>", 5, Anchor.CENTER, 0.35f)]
    [InlineData("<HorizontalGroup spacing='20' padding='10 0 0 0'/>", 5, Anchor.LEFT, 0.565f)]
    [InlineData("<VerticalGroup spacing='20' padding='0'/>", 5, Anchor.CENTER, 0.65f)]
    [InlineData("<VerticalGroup spacing='20' padding='0'/>", 0, Anchor.CENTER, 1)]
    public void rowsAreFound(string layout, int index, Anchor anchor, float expected)
    {
        var group = make(layout).get<LineGroup>()!;
        Assert.Equal(expected, RowPositions.find(group, new Vector2(3000), new Vector2(1000), new Vector2(200), index, anchor)!.Value, 4);
        Assert.Null(RowPositions.find(group, new Vector2(1000), new Vector2(1000), new Vector2(200), index, anchor));
    }

    [Theory]
    [InlineData(2, 7, "0134567289")]
    [InlineData(7, 2, "0172345689")]
    [InlineData(4, 4, "0123456789")]
    public void anItemClimbsPastItsNeighbours(int from, int to, string expected)
    {
        var rows = string.Concat(Enumerable.Range(0, 10).Select(static i => $"<object name='{i}' rect='center 100x20'/>"));
        var list = make("<VerticalGroup spacing='5'/><ScrollItemMover duration='0.5'/>" + rows);
        list.get<ScrollItemMover>()!.changePositionTo(from, to, false, () => _calls.Add("done"));
        frames(60);
        Assert.Equal(expected, string.Concat(Enumerable.Range(0, 10).Select(i => list.transform.child(i).sceneObject.name)));
        Assert.Equal(["done"], _calls);
        Assert.True(list.get<VerticalGroup>()!.enabled);
    }

    [Fact]
    public void buttonsHideAndComeBackInTurn()
    {
        SceneEvent show = new(), hide = new();
        (_context["show"], _context["hide"]) = (show, hide);
        _context["done"] = () => _calls.Add("done");
        make("<BindButtonTween show='show' hide='hide' tweenCompleted='done'/>");
        show.invoke();
        hide.invoke();
        show.invoke();
        frames(5);
        Assert.Equal(["done", "done"], _calls);
    }

    [Fact]
    public void aButtonShownAtOnceForgetsWhatElseWasAsked()
    {
        _context["done"] = () => _calls.Add("done");
        var button = make("<BindButtonTween tweenCompleted='done'/>").get<BindButtonTween>()!;
        button.hide();
        button.putShowInQueue();
        button.putHideInQueue();
        button.showImmidiately();
        frames(5);
        Assert.Equal(["done"], _calls);
    }

    [Fact]
    public void onlyWhatIsWhollyOnTheScreenCounts()
    {
        new SceneObject("Camera").add<Camera>();
        var canvas = new SceneObject("Canvas").add<Canvas>();
        var thing = make("<ScreenBoundsVisibilityChecker/><BindScreenBoundsVisibilityChecker key='isSeen'/><BindItemSeen key='wasSeen'/>",
            canvas.transform);
        frames(1);
        Assert.Equal((true, null), (_context["isSeen"], _context["wasSeen"]));
        thing.get<BindItemSeen>()!.startWorking();
        thing.transform.anchoredPosition = new Vector2(700, 0);
        frames(1);
        Assert.Equal((false, true), (_context["isSeen"], _context["wasSeen"]));
    }

    [Fact]
    public void aRowPassesThoseAboveIt()
    {
        var rows = Enumerable.Range(0, 4).Select(i => new SceneObject("Row").transform).ToArray();
        for (var i = 0; i < 4; i++)
            rows[i].localPosition = new Vector3(0, -i, 0);
        var list = new DataListContext(rows.Select(static row => new ScrollListAnimatedItemContext { getTransform = () => row }));
        new Climb().animateSwap(list, () =>
        {
            _calls.Add("arrived");
            return true;
        });
        frames(200);
        Assert.Equal(["arrived"], _calls);
        Assert.Equal([0, -2, -3, -1], rows.Select(static x => MathF.Round(x.localPosition.Y)));
    }

    private static SceneObject make(string components, Transform? parent = null)
    {
        var template = Resources.parseTemplate($"<object rect='center 100x100'>{components}</object>", "test")!;
        template.pointViewsAt("room");
        return template.copy(parent);
    }

    private void frames(int count)
    {
        for (var i = 0; i < count; i++)
            _world.frame();
    }

    private sealed class Climb : ScrollListAnimationContext
    {
        public Climb() => (_animationDiff, _myItemCachedIndex) = (2, 3);
    }
}
