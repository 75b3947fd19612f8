namespace Velmora.Game.Clubs.Core;

/// <summary>Knows the player's club from whatever the server has last said about it.</summary>
public interface IGroupMemberInfoProvider
{
    event Action<GroupMemberInfo> groupInfoChanged;

    /// <summary>Always the same object, which changes in place.</summary>
    GroupMemberInfo getGroupInfo();
}
