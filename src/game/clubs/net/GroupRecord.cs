namespace Velmora.Game.Clubs.Net;

/// <summary>A club and its members, as the server tells of it.</summary>
public abstract class GroupRecord
{
    /// <summary>0 for no club.</summary>
    public int groupId;

    public string groupName = "";
    public string description = "";

    /// <summary>The number of its badge.</summary>
    public int icon;

    public bool isOpen;
    public int minLevel;
    public int maxMembers;
    public List<GroupMember> members = [];

    /// <summary>The id of its owner.</summary>
    public string adminDeviceId = "";

    public string location = "";
}
