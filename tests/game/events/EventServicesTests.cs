using Velmora.Engine;
using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Registry;
using Velmora.Game.Core.Timers;
using Velmora.Game.Events;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Events.Framework.Selection;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Rush;
using Xunit;
using static Velmora.Game.Events.GameEventType;

namespace Velmora.Tests.Game.Events;

public sealed class EventServicesTests
{
    private readonly ServiceLocator _services = new();
    private readonly TimerManager _timers = new();
    private readonly EventsDataHolder _status = new();

    public EventServicesTests()
    {
        _services.registerService<ITimerManager>(_timers);
        _services.registerService<IEventsDataHolder>(_status);
    }

    [Fact]
    public void aCountdownFollowsTheLatestDataAndOnlyItsRunningOutIsAnnounced()
    {
        using var world = new World();
        var holder = new StarRushDataHolder();
        _services.registerService<IStarRushDataHolder>(holder);
        var monitor = _services.createWithInjection<StarRushExpirationMonitor>();
        var ends = 0;
        monitor.onExpired += () => ends++;
        Assert.Equal((true, ""), (monitor.isExpired(), monitor.timer));

        holder.setData(new StarRushData { cooldown = 1 });
        holder.setData(new StarRushData { cooldown = 0 });
        _timers.update(2);
        Assert.Equal((true, "", 0), (monitor.isExpired(), monitor.timer, ends));

        // Stopped and started again within one frame.
        foreach (var cooldown in new[] { 100, 0, 50 })
            holder.setData(new StarRushData { cooldown = cooldown });
        _timers.update(1);
        _timers.update(1);
        Assert.Equal((false, "00:00:48"), (monitor.isExpired(), monitor.timer));
        _timers.update(60);
        _timers.update(60);
        Assert.Equal((true, "00:00:00", 1), (monitor.isExpired(), monitor.timer, ends));
    }

    [Fact]
    public void anOfferThatWouldRepeatTheLastIsTurnedOnce()
    {
        GameEventType[] ready = [DesignersCup, KittyRise, Seahorse, StarRush];
        var history = new EventPersistenceData();
        var plain = EventOrder.shuffle(ready, 7, history);
        Assert.Equal(ready, plain.Order());

        history.update(6, ready);
        Assert.Equal([.. plain[1..], plain[0]], EventOrder.shuffle(ready, 7, history));
        Assert.Equal(plain, EventOrder.shuffle(ready, 7, history));
        Assert.Contains(Enumerable.Range(8, 10), day => !EventOrder.shuffle(ready, day, new()).SequenceEqual(plain));
    }

    [Fact]
    public void everyListNamesItsClassesInPairsAndTestersGetTheirs() => GameDriver.play(_ =>
    {
        _services.registerService(new EventFlowCatalogue(_services));
        var provider = new EventFlowProvider(_services);
        // A condition without its flow is a logged error, which fails the test.
        Assert.NotEmpty(provider.getGlobalPostWinFlows());
        Assert.All(Enum.GetValues<GameEventType>(), type => provider.getPostWinFlowsFor(type));
        Assert.Equal((2, 1, 0), (provider.getPostWinFlowsFor(DesignersCup).Count, provider.getPostLoseFlowsFor(StarRush).Count,
            provider.getJoinsFlowsFor(StarRush).Count));
        Assert.Throws<NotImplementedException>(() => provider.getPostLoseFlowsFor(Seahorse));
        Assert.Empty(provider.getJoinsFlowsFor((GameEventType)99));
        return Task.CompletedTask;
    });
}
