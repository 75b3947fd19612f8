using Velmora.Game.Clubs.Net;
using Velmora.Game.Core.Device;
using Velmora.Game.Inbox;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Core.Help;

/// <summary>Asks for lives, unless enough of them wait in the inbox.</summary>
public sealed class RequestLivesLogic(
    ICommandSender commandSender, IDeviceIdentifierProvider deviceIdentifierProvider,
    IInboxMessagesProvider inboxMessagesProvider, Action? updateChat,
    Action handleLivesInboxFullCase, GetUserGroupCommand.Response getUserGroupResponse, string? getUserGroupError,
    int requestResourceCooldown)
    : RequestResourceLogic(commandSender, deviceIdentifierProvider, updateChat, getUserGroupResponse, getUserGroupError,
        requestResourceCooldown)
{
    public const int kMaxLivesInInbox = 10;

    protected override string kRequestResourceTimerKey => "requestLivesCooldown";

    public int getLivesInInboxCount() => inboxMessagesProvider.getLivesCount();

    public override void requestResource()
    {
        if (getLivesInInboxCount() >= kMaxLivesInInbox)
            handleLivesInboxFullCase();
        else
            base.requestResource();
    }

    protected override BaseServerCommand createCommand(string deviceId, int groupId) => new AskForLivesCommand(deviceId, groupId);

    protected override bool getHelpAsked(GroupMember member) => member.askHelp;

    protected override int getAskHelpTs(GroupMember member) => member.askHelpTs;
}
