using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Status;

namespace Velmora.Game.Events.Framework;

/// <summary>
/// Opens the boards on which players of an event see each other, with the standings of that moment: another may just have
/// joined, or won. On a slow line what is held is shown first, and the news fill the open board.
/// </summary>
public sealed class EventBoards
{
    /// <summary>Seconds after which an open board is asked for again. Nobody may look at standings that are older than a minute.</summary>
    private const double NEWS_EVERY = 45;

    [InjectFromServiceLocator] private readonly LiveEvents _events = null!;
    [InjectFromServiceLocator] private readonly EventStage _stage = null!;
    [InjectFromServiceLocator] private readonly IEventsDataHolder _eventsDataHolder = null!;
    [InjectFromServiceLocator] private readonly IEventsStatusRequester _eventsStatusRequester = null!;

    /// <summary>For a press on an event's icon: nothing happens while something else plays.</summary>
    public void openIfFree(GameEventType type, Func<Task> scene) => _stage.playIfFree(async () =>
    {
        // Whoever has won needs no news to get their prize.
        if (_events.find(type) is not { hasRewardWaiting: true })
            await ask(type).briefly();
        var showing = scene();
        keepFresh(type, showing).forget();
        await showing;
    });

    private async Task keepFresh(GameEventType type, Task showing)
    {
        var asked = World.current.clock.realTime;
        while (!showing.IsCompleted || EventStage.popups.isAnyPopupActive())
        {
            await Delay.realSeconds(1);
            if (World.current.clock.realTime - asked < NEWS_EVERY)
                continue;
            asked = World.current.clock.realTime;
            ask(type).forget();
        }
    }

    private Task ask(GameEventType type) =>
        _events.find(type) is { } one && _eventsDataHolder.getEventData(type) is { available: true, completed: false } status
        && one.wantsRefresh(status)
            ? Task.WhenAll(one.refreshAsync(), _eventsStatusRequester.requestAsync())
            : _eventsStatusRequester.requestAsync();
}
