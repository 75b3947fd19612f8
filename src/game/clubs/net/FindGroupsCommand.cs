using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Net;

/// <summary>Looks for clubs by name.</summary>
public sealed class FindGroupsCommand(string groupName, int level) : BaseServerCommand(name)
{
    public const string name = "findGroups";

    public readonly string groupName = groupName;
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
