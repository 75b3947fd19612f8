namespace Velmora.Game.Clubs.Net;

/// <summary>A club as lists show it.</summary>
public abstract class GroupSummary
{
    public int groupId;
    public string groupName = "";
    public string description = "";
    public int icon;
    public bool isOpen;
    public int minLevel;
    public int membersCount;
    public int maxMembers;
    public int score;
}
