using Velmora.Game.Clubs.Net;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Core.Senders;

/// <inheritdoc cref="IGetUserGroupSender"/>
public class GetUserGroupSender : IGetUserGroupSender
{
    [InjectFromServiceLocator] protected IDeviceIdentifierProvider _device = null!;
    [InjectFromServiceLocator] protected ICommandSender _commandSender = null!;

    public virtual void send(Action<string>? onSuccess, Action<string>? onError) =>
        _commandSender.send(new GetUserGroupCommand(_device.getDeviceId()), onSuccess, onError);
}
