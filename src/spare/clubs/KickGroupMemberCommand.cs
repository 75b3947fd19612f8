using Velmora.Game.Clubs.Net;
using Velmora.Game.Net.Transport;

namespace Velmora.Spare.Clubs;

/// <summary>
/// Lets the owner remove a member; the id is that member's. The game sends a <see cref="LeaveGroupCommand"/> in that
/// member's name instead.
/// </summary>
public sealed class KickGroupMemberCommand(string deviceId, int groupId) : BaseServerCommand(name, deviceId, countsOnce: true)
{
    public const string name = "kickGroupMember";

    public readonly int groupId = groupId;

    public sealed class Response : BaseResponse;
}
