using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Time;
using Velmora.Game.Core.Timers;
using Xunit;
using ITimer = Velmora.Game.Core.Timers.ITimer;

namespace Velmora.Tests.Game.Core.Timers;

public class TimerManagerTests
{
    private readonly TimerManager _timers = new();
    private readonly List<string> _calls = [];

    [Fact]
    public void reportsWholeSecondsAndTheEnd()
    {
        start("a", 5);
        for (var i = 0; i < 11; i++)
            _timers.update(0.1f);
        Assert.Equal(["a 4"], _calls);

        foreach (var step in new[] { 1, 1, 0.9f, 0.1f, 1 })
            _timers.update(step);
        Assert.Equal(["a 4", "a 3", "a 2", "a 1", "a 0", "a over"], _calls);
        Assert.False(_timers.hasTimer("a"));
    }

    [Fact]
    public void countsSuspendedTimeAsOneStep()
    {
        start("short", 100);
        start("long", 1000);
        _timers.update(1.1f);
        _timers.update(1);
        _timers.update(1);
        _calls.Clear();

        _timers.onSuspend(1000);
        _timers.onBecameActive(1050);
        _timers.onSuspend(2000);
        _timers.onBecameActive(2100);

        Assert.Equal(["short 47", "long 947", "short 0", "long 847", "short over"], _calls);
    }

    [Fact]
    public void returnWithoutASuspensionChangesNothing()
    {
        start("a", 100);
        _timers.onBecameActive(1_700_000_000);
        Assert.Empty(_calls);
    }

    [Fact]
    public void anExpiredTimerCanGoOn()
    {
        var timer = start("a", 10);
        var ends = 0;
        timer.onExpire += () =>
        {
            ends++;
            timer.set(30);
        };
        _timers.update(31);
        _timers.update(31);
        Assert.Equal(2, ends);
        Assert.True(_timers.hasTimer("a"));
    }

    [Fact]
    public void removalComesWithTheNextUpdate()
    {
        start("a", 5);
        Assert.True(_timers.tryRemoveTimer("a"));
        Assert.True(_timers.hasTimer("a"));
        _timers.update(0.1f);
        Assert.False(_timers.hasTimer("a"));
        Assert.False(_timers.tryRemoveTimer("a"));

        start("a", 5);
        _timers.removeTimer("a");
        start("a", 8);
        _timers.update(0.1f);
        Assert.Equal(7.9, _timers.getTimer("a")!.value, 3);
    }

    [Fact]
    public void theGameTellsThemHowLongItWasAway()
    {
        using var world = new World();
        var calls = new List<string>();
        var now = TimeUtils.getUnixTimestamp();
        using (new TimerManagerUpdater(CallNotes.create<ITimerManager>(calls), new SceneObject("Session").add<ApplicationActions>()))
        {
            world.setPaused(true);
            world.setPaused(false);
            world.frame();
        }
        world.setPaused(true);
        world.frame();
        Assert.Equal([$"ITimerManager.onSuspend {now}", $"ITimerManager.onBecameActive {now}", $"ITimerManager.update {1 / 60f}"], calls);
    }

    /// <summary>A machine that shows a picture every four seconds, and then one whose clock is set back.</summary>
    [Fact]
    public void countdownsFollowTheClockWhateverTheFramesDo()
    {
        using var world = new World();
        using var updater = new TimerManagerUpdater(_timers, new SceneObject("Session").add<ApplicationActions>());
        world.frame();
        var timer = start("a", 100);
        for (var i = 0; i < 10; i++)
        {
            world.clock.shift += TimeSpan.FromSeconds(4);
            world.frame();
        }
        Assert.Equal(60, timer.value, 0.3);

        world.clock.shift -= TimeSpan.FromHours(1);
        for (var i = 0; i < 60; i++)
            world.frame();
        Assert.Equal(59, timer.value, 0.3);

        world.clock.shift += TimeSpan.FromSeconds(40);
        world.frame();
        Assert.Equal(19, timer.value, 1.0);
    }

    [Fact]
    public void aFailingListenerIsNotCalledAgain()
    {
        var calls = 0;
        _timers.scheduleTimer("a", 1).onExpire += () =>
        {
            calls++;
            throw new InvalidOperationException();
        };
        start("b", 1);
        Assert.Throws<InvalidOperationException>(() => _timers.update(2));
        _timers.update(0.02f);
        Assert.Equal(1, calls);
        Assert.Equal(["b 0", "b over"], _calls);
        Assert.False(_timers.hasTimer("a"));
    }

    private ITimer start(string key, int seconds)
    {
        var timer = _timers.scheduleTimer(key, seconds);
        timer.onTick += left => _calls.Add($"{key} {left}");
        timer.onExpire += () => _calls.Add($"{key} over");
        return timer;
    }
}
