namespace Velmora.Game.Clubs.Core;

/// <summary>The clubs' messages on the event bus.</summary>
public static class GroupEvents
{
    public const string UPDATE_GROUP_MEMBERS = "updateGroupMembers";
    public const string UPDATE_CHAT = "updateChat";
}
