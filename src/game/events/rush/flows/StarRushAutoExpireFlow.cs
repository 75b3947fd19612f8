using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Rush.Flows;

/// <summary>Closes a race whose time is up, without showing anything.</summary>
public sealed class StarRushAutoExpireFlow : StarRushFlow
{
    protected override Task run() => expire().patiently();

    private async Task expire()
    {
        if ((await _requester.requestStatusAsync()).closesByItself())
            await complete();
        else
            await _eventsStatusRequester.requestAsync();
    }
}
