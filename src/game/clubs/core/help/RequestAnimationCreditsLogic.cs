using Velmora.Game.Clubs.Net;
using Velmora.Game.Core.Device;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Core.Help;

/// <summary>Asks for animation credits.</summary>
public sealed class RequestAnimationCreditsLogic(
    ICommandSender commandSender, IDeviceIdentifierProvider deviceIdentifierProvider, Action? updateChat,
    GetUserGroupCommand.Response getUserGroupResponse, string? getUserGroupError, int requestResourceCooldown)
    : RequestResourceLogic(commandSender, deviceIdentifierProvider, updateChat, getUserGroupResponse, getUserGroupError,
        requestResourceCooldown)
{
    protected override string kRequestResourceTimerKey => "requestAnimationCreditsCooldown";

    protected override BaseServerCommand createCommand(string deviceId, int groupId) =>
        new RequestAnimationCreditsCommand(deviceId, groupId);

    protected override bool getHelpAsked(GroupMember member) => member.animationCreditsData.askHelp;

    protected override int getAskHelpTs(GroupMember member) => member.animationCreditsData.askHelpTs;
}
