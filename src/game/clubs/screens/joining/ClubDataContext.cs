using Velmora.Game.Clubs.Core;
using Velmora.Game.Clubs.Core.Monitors;
using Velmora.Game.Clubs.Net;
using Velmora.Game.Clubs.Quest;
using Velmora.Game.Core.Registry;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Screens.Joining;

/// <summary>Tells any screen whether the player is in a club.</summary>
public sealed class ClubDataContext : DataContext
{
    public const string NAME = "clubData";

    [InjectFromServiceLocator] private IJoinGroupMonitor _joinMonitor = null!;
    [InjectFromServiceLocator] private ILeaveGroupMonitor _leaveMonitor = null!;
    [InjectFromServiceLocator] private ICreateGroupMonitor _createMonitor = null!;
    [InjectFromServiceLocator] private IGroupCommandEvents _events = null!;

    public ClubDataContext() => isMember = false;

    public bool isMember { get => getValue<bool>(); set => setValue(value); }

    /// <summary>A quest of which nothing is known says nothing about the club either.</summary>
    public void fill(ClubQuestData clubQuestData)
    {
        if (!clubQuestData.isEmpty())
            isMember = clubQuestData.isInGroup;
    }

    [OnFieldsInjected]
    private void listen()
    {
        _joinMonitor.onJoinToGroupSuccess += take;
        _leaveMonitor.onGroupLeft += () => isMember = false;
        _createMonitor.onGroupCreated += () => isMember = true;
        _events.assingOn<GetUserGroupCommand.Response>(take);
    }

    private void take(GetUserGroupCommand.Response reply) => isMember = reply.data?.isJoinedToClub() == true;
}
