using Velmora.Game.Account.Levels;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Framework;

/// <summary>The base of the requesters: what goes with each command, the way to the server, and the announcement of its answers.</summary>
public abstract class EventDataRequester<TData>
{
    [InjectFromServiceLocator] protected readonly ICommandSender _commandSender = null!;
    [InjectFromServiceLocator] protected readonly IDeviceIdentifierProvider _deviceIdentifierProvider = null!;
    [InjectFromServiceLocator] protected readonly ILevelProgression _levelProgression = null!;

    public event Action<TData>? onDataUpdated;

    /// <summary>The same, under the name that some events know it by.</summary>
    public event Action<TData> onDataReceived { add => onDataUpdated += value; remove => onDataUpdated -= value; }

    protected string deviceId => _deviceIdentifierProvider.getDeviceId();

    /// <summary>
    /// The reply, whatever its status, read on a worker. Fails without one that can be read. A command
    /// that joins the event says so by its <see cref="BaseServerCommand.onlyAsks"/>.
    /// </summary>
    protected async Task<TResponse> ask<TResponse>(SerializableServerCommand<TResponse> command) where TResponse : BaseResponse
    {
        command.onlyAsks ??= true;
        return await JsonConvertAsync.DeserializeObject<TResponse>(await _commandSender.sendCommandAsync(command));
    }

    protected TData announce(TData data)
    {
        onDataUpdated?.Invoke(data);
        return data;
    }
}
