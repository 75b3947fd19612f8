using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Net;

/// <summary>Asks for clubs that a player of this level could join.</summary>
public sealed class GetRecommendedGroupsCommand(int level, string deviceId) : BaseServerCommand(name, deviceId)
{
    public const string name = "getRecommendedGroups";

    public readonly int level = level;

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data
        {
            public List<Group> groups = [];
        }

        public sealed class Group : GroupSummary;
    }
}
