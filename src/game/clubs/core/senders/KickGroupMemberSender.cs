using Velmora.Game.Clubs.Net;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Core.Senders;

/// <summary>Removes a member by leaving in their name, which the server allows to the owner alone.</summary>
public sealed class KickGroupMemberSender(ICommandSender commandSender, Func<string> getDeviceId, Func<int> getUroupId)
    : CommandSenderLogic(commandSender), IKickGroupMemberSender
{
    public override void send(Action<string>? onSuccess, Action<string>? onError) =>
        commandSender.send(new LeaveGroupCommand(getDeviceId(), getUroupId()), onSuccess, onError);
}
