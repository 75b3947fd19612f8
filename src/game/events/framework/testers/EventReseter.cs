using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Game.Events.Framework.Testers;

/// <summary>
/// Takes a tester out of one event, on the server and then on the device. An event that doesn't run for them is as good as reset.
/// </summary>
public abstract class EventReseter
{
    [InjectFromServiceLocator] protected readonly IPlayerPersistenceManager _playerPersistenceManager = null!;
    [InjectFromServiceLocator] protected readonly ICommandSender _commandSender = null!;
    [InjectFromServiceLocator] protected readonly IDeviceIdentifierProvider _deviceIdentifierProvider = null!;
    [InjectFromServiceLocator] protected readonly IEventsStatusRequester _eventsStatusRequester = null!;

    /// <summary>Fails where the server refuses, and then forgets nothing.</summary>
    /// <returns>Whether there was something to reset.</returns>
    public async Task<bool> resetAsync()
    {
        var reply = await _commandSender.askAsync<BaseResponse>(createCommand(_deviceIdentifierProvider.getDeviceId()),
            StatusCode.ACTION_IS_NOT_AVAILABLE);
        forget();
        await _eventsStatusRequester.requestAsync();
        return reply.status_code == StatusCode.SUCCESS;
    }

    protected abstract BaseServerCommand createCommand(string deviceId);

    /// <summary>Lets all go that the device knows of the event, and what it has noted as paid.</summary>
    protected abstract void forget();
}
