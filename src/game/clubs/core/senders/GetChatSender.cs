using Velmora.Game.Clubs.Net;
using Velmora.Game.Core.Device;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Core.Senders;

/// <inheritdoc cref="IGetChatSender"/>
public class GetChatSender(ICommandSender commandSender, IDeviceIdentifierProvider deviceIdentifierProvider, Func<int> getUroupId)
    : CommandSenderLogic(commandSender), IGetChatSender
{
    public override void send(Action<string>? onSuccess, Action<string>? onError) =>
        commandSender.send(new GetChatCommand(deviceIdentifierProvider.getDeviceId(), getUroupId()), onSuccess, onError);
}
