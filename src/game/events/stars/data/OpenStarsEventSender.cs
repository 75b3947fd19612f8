using Velmora.Game.Core.Device;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Stars.Data;

/// <summary>Tells the server that the event was opened.</summary>
public sealed class OpenStarsEventSender(IDeviceIdentifierProvider deviceIdentifierProvider, ICommandSender commandSender)
{
    /// <summary>Ends with the reply, whatever its status, and fails without one.</summary>
    public Task send() => commandSender.sendCommandAsync(new OpenStarsEventCommand(deviceIdentifierProvider.getDeviceId()));
}
