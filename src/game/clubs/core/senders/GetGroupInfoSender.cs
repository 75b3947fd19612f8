using Velmora.Game.Clubs.Net;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Core.Senders;

/// <inheritdoc cref="IGetGroupInfoSender"/>
public sealed class GetGroupInfoSender(ICommandSender commandSender) : CommandSenderLogic(commandSender), IGetGroupInfoSender
{
    public Func<int> getGroupId { get; set; } = static () => 0;

    public override void send(Action<string>? onSuccess, Action<string>? onError) =>
        commandSender.send(new GetGroupInfoCommand(getGroupId()), onSuccess, onError);
}
