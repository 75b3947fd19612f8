using Velmora.Engine;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Xunit;

namespace Velmora.Tests.Game.App.Scenes;

public sealed class SceneTransitionScreenTests : IDisposable
{
    private readonly World _world = new();
    private readonly SceneTransitionScreen _screen;
    private readonly List<string> _calls = [];

    public SceneTransitionScreenTests()
    {
        GameSession.enableUnitTests();
        _screen = new SceneObject("screen").add<SceneTransitionScreen>();
    }

    public void Dispose() => _world.Dispose();

    [Fact]
    public void tellsEverybodyWhoWaitedInOrder()
    {
        _screen.onHide = () => _calls.Add("hide");
        _screen.waitUntilHidding(() =>
        {
            _calls.Add("a");
            _screen.waitUntilHidding(() => _calls.Add("late"));
        });
        Action gone = () => _calls.Add("gone");
        _screen.waitUntilHidding(gone);
        _screen.waitUntilHidding(() => _calls.Add("b"));
        _screen.removeListener(gone);

        _screen.hiddingComplete();

        Assert.Equal(["hide", "a", "b", "late"], _calls);
        Assert.False(_screen.IsActiveOnScene);
        _screen.waitUntilHidding(() => _calls.Add("at once"));
        Assert.Equal("at once", _calls[^1]);
    }

    [Fact]
    public void theyOpenWhateverFailsBehindThem()
    {
        _screen.onHide = static () => throw new InvalidOperationException("first");
        _screen.waitUntilHidding(static () => throw new InvalidOperationException("second"));
        _screen.waitUntilHidding(() => _calls.Add("called"));

        _screen.hiddingComplete();

        Assert.Equal(["called"], _calls);
        Assert.False(_screen.IsActiveOnScene);
    }

    [Fact]
    public void theLargePicturesOfTheLastSceneGoAsSoonAsTheyHaveOpened()
    {
        new SceneObject("Camera").add<Camera>();
        string[] names = ["lobby_hills", "lobby_lawn", "lobby_house", "lobby_garden"];
        foreach (var name in names)
            new SceneObject(name).add<SpriteRenderer>().sprite = Sprites.load("Textures/UI/Lobby/" + name);
        draw(1);
        foreach (var name in names)
            _world.find(name)!.setActive(false);
        draw(20);
        var before = Drawing.current.pageBytes;

        _screen.hiddingComplete();

        Assert.InRange(Drawing.current.pageBytes, 0, before * 2 / 3);

        static void draw(int times)
        {
            for (; times > 0; times--)
                Screenshot.take(100, 100).Dispose();
        }
    }
}
