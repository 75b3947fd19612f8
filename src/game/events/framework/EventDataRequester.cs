using Velmora.Game.Account.Levels;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Framework;

/// <summary>The base of the requesters: what goes with each command, the way to the server, and the announcement of its answers.</summary>
public abstract class EventDataRequester<TData>
{
    [InjectFromServiceLocator] protected readonly ICommandSender _commandSender = null!;
    [InjectFromServiceLocator] protected readonly IRewardClaims _rewardClaims = null!;
    [InjectFromServiceLocator] protected readonly IDeviceIdentifierProvider _deviceIdentifierProvider = null!;
    [InjectFromServiceLocator] protected readonly ILevelProgression _levelProgression = null!;

    public event Action<TData>? onDataUpdated;

    /// <summary><see cref="onDataUpdated"/>, under the name that some events know it by.</summary>
    public event Action<TData> onDataReceived { add => onDataUpdated += value; remove => onDataUpdated -= value; }

    protected string deviceId => _deviceIdentifierProvider.getDeviceId();

    /// <summary>
    /// The reply, whatever its status, read on a worker. Fails without one that can be read. A command
    /// that joins the event says so by its <see cref="BaseServerCommand.onlyAsks"/>. One that counts something, such as a won level,
    /// is noted in the save and arrives whatever happens.
    /// </summary>
    /// <param name="command">What is asked.</param>
    /// <param name="outlivesGame">False for what only makes sense at once, such as the press of a button, although it has a key.</param>
    protected async Task<TResponse> ask<TResponse>(SerializableServerCommand<TResponse> command, bool outlivesGame = true)
        where TResponse : BaseResponse
    {
        command.onlyAsks ??= true;
        var isReport = command.commandKey != null && outlivesGame;
        return await JsonConvertAsync.DeserializeObject<TResponse>(
            await (isReport ? _rewardClaims.report(command) : _commandSender.sendCommandAsync(command)));
    }

    protected TData announce(TData data)
    {
        onDataUpdated?.Invoke(data);
        return data;
    }
}
