namespace Velmora.Server.Clubs.Commands;

/// <summary>Removes a member, by the same rules as leaving in their name.</summary>
public sealed class KickGroupMember : LeaveGroup;
