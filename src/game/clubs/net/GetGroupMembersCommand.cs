using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Net;

/// <summary>Asks for the members of a club.</summary>
public sealed class GetGroupMembersCommand(string deviceId, int groupId) : BaseServerCommand(name, deviceId)
{
    public const string name = "getGroupMembers";

    public readonly int groupId = groupId;

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data
        {
            public List<GroupMember> members = [];
        }
    }
}
