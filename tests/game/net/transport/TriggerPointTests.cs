using Velmora.Engine;
using Velmora.Game.Core.Timers;
using Velmora.Game.Net.Transport;
using Velmora.Spare.Net;
using Xunit;

namespace Velmora.Tests.Game.Net.Transport;

public class TriggerPointTests
{
    [Fact]
    public void aPeriodIsAskedForAnewEachTime()
    {
        using var world = new World();
        var (timers, period, fired) = (new TimerManager(), 2, 0);
        new SyncTriggerPoint(() => period++, timers).onSync += () => fired++;
        List<int> history = [];
        for (var second = 0; second < 10; second++)
        {
            timers.update(1);
            history.Add(fired);
        }
        Assert.Equal([0, 1, 1, 1, 2, 2, 2, 2, 3, 3], history);
    }

    [Fact]
    public void whoJoinsAnOpenConnectionHearsOfItAtOnce()
    {
        var (socket, early, late) = (new FakeSocket(), 0, 0);
        var point = new SocketConnectionTriggerPoint(socket);
        point.onSync += () => early++;
        Assert.Equal(0, early);
        socket.open();
        point.onSync += () => late++;
        Assert.Equal((1, 1), (early, late));
        socket.close();
        socket.open();
        Assert.Equal((2, 2), (early, late));
        point.Dispose();
        socket.open();
        Assert.Equal((2, 2), (early, late));
    }
}
