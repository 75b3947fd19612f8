using Velmora.Engine;
using Velmora.Game.Core.Events;
using Xunit;

namespace Velmora.Tests.Game.Core.Events;

public class EventManagerTests
{
    private readonly List<string> _heard = [];
    private readonly List<IEnumerator<Wait>> _routines = [];
    private readonly EventManager _events;
    private bool _sessionAlive = true;

    public EventManagerTests() => _events = new EventManager(start);

    [Fact]
    public void eachKindOfMessageReachesItsOwnListeners()
    {
        _events.addListener("news", () => _heard.Add("plain"));
        _events.addListener("news", argument => _heard.Add("with " + argument));
        _events.addListener("news", () => "first");
        _events.addListener("news", () => "second");

        _events.invoke("news");
        _events.invoke("news", 5);
        _events.invoke("nobody listens");

        Assert.Equal(["plain", "with 5"], _heard);
        Assert.Equal("second", _events.getValue("news"));
        Assert.Null(_events.getValue("nobody listens"));
    }

    [Fact]
    public void removingTakesTheLastOfEqualListeners()
    {
        _events.addListener("news", a);
        _events.addListener("news", b);
        _events.addListener("news", a);

        _events.removeListener("news", a);
        _events.invoke("news");

        Assert.Equal(["a", "b"], _heard);
    }

    [Fact]
    public void oneListenerAFrameFromTheNextFrameOn()
    {
        _events.addListener("news", a);
        _events.addListener("news", b);

        _events.invokeOneInFrame("news");
        _events.removeListener("news", b);
        _events.addListener("news", () => _heard.Add("too late"));

        Assert.Empty(_heard);
        frame();
        Assert.Equal(["a"], _heard);
        frame();
        frame();
        Assert.Equal(["a", "b"], _heard);
    }

    [Fact]
    public void withoutASessionTheyAreAllCalledAtOnce()
    {
        _sessionAlive = false;
        _events.addListener("news", a);
        _events.addListener("news", b);

        _events.invokeOneInFrame("news");

        Assert.Equal(["a", "b"], _heard);
    }

    private void a() => _heard.Add("a");

    private void b() => _heard.Add("b");

    private bool start(IEnumerator<Wait> routine)
    {
        if (_sessionAlive && routine.MoveNext())
            _routines.Add(routine);
        return _sessionAlive;
    }

    private void frame() => _routines.RemoveAll(routine => !routine.MoveNext());
}
