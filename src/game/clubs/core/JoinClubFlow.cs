using Velmora.Game.Clubs.Core.Monitors;
using Velmora.Game.Clubs.Net;
using Velmora.Game.Clubs.Screens.Joining;
using Velmora.Game.Clubs.Screens.Navigation;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Core;

/// <summary>Invites the player to find a club, and goes on once they have joined or founded one, whenever that is.</summary>
public sealed class JoinClubFlow : IEventFlow
{
    [InjectFromServiceLocator] private IModel _model = null!;
    [InjectFromServiceLocator] private IJoinGroupMonitor _joinMonitor = null!;
    [InjectFromServiceLocator] private ICreateGroupMonitor _createMonitor = null!;

    public void execute(Action next)
    {
        _joinMonitor.onJoinToGroupSuccess += onJoined;
        _createMonitor.onGroupCreated += finish;
        JoinTheClubPopupContext.create(_model, static () => Club.popups).showPopup()
            .onFind(() => _model.groupsNavigation()?.onCheckStatusAndGoToScreen(GroupScreens.RecommendedGroupsScreen, true));

        void onJoined(GetUserGroupCommand.Response reply) => finish();

        void finish()
        {
            _joinMonitor.onJoinToGroupSuccess -= onJoined;
            _createMonitor.onGroupCreated -= finish;
            next();
        }
    }
}
