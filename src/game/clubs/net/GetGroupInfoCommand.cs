using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Net;

/// <summary>Asks for any club and its members.</summary>
public sealed class GetGroupInfoCommand(int groupId) : BaseServerCommand(name)
{
    public const string name = "getGroupInfo";

    public readonly int groupId = groupId;

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data : GroupRecord;
    }
}
