using Velmora.Game.Account.Levels;
using Velmora.Game.Core.Registry;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Framework.Status;

/// <inheritdoc/>
public sealed class EventsStatusRequester(Func<string> getDeviceId) : IEventsStatusRequester
{
    [InjectFromServiceLocator] private readonly ICommandSender _commandSender = null!;
    [InjectFromServiceLocator] private readonly ILevelProgression _levelProgression = null!;
    [InjectFromServiceLocator] private readonly IServerTimestampHolder _timestampHolder = null!;

    public event Action<IEnumerable<EventData>>? onDataRecieved;

    public async Task<IEnumerable<EventData>> requestAsync()
    {
        var text = await _commandSender.sendCommandAsync(new GetEventsStatusCommand(getDeviceId(), _levelProgression.getLevelNumber()));
        var reply = await JsonConvertAsync.DeserializeObject<GetEventsStatusCommand.Response>(text);
        List<EventData> events = [];
        if (reply.status_code == ClientServerAPICodes.StatusCode.SUCCESS)
        {
            var data = reply.data ?? throw new ServerResponseException("The events status came without data");
            events = data.events.ConvertAll(EventData.createFrom);
            _timestampHolder.timeTillMidnightPST = data.timeTillMidnight;
        }
        onDataRecieved?.Invoke(events);
        return events;
    }
}
