using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Net;

/// <summary>Takes a member out of a club: the player, or whom the owner names.</summary>
public sealed class LeaveGroupCommand(string deviceId, int groupId) : BaseServerCommand(name, deviceId, countsOnce: true)
{
    public const string name = "leaveGroup";

    public readonly int groupId = groupId;

    public sealed class Response : BaseResponse;
}
