using Velmora.Game.App.Contexts;
using Velmora.Game.Clubs.Core.Senders;
using Velmora.Game.Clubs.Net;
using Velmora.Game.Clubs.Screens.Members;
using Velmora.Game.Clubs.Screens.Navigation;
using Velmora.Game.Core.Json;
using Velmora.Game.Core.Registry;
using Velmora.Game.Net.Screens;
using Velmora.Game.Ui.Binding;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Game.Clubs.Core;

/// <inheritdoc/>
public sealed class CheckGroupStatusLogic(Func<GroupsNavigationContext?> getNavigationContext) : ICheckGroupStatusLogic
{
    [InjectFromServiceLocator] private IGetUserGroupSender _sender = null!;
    [InjectFromServiceLocator] private IModel _model = null!;
    [InjectFromServiceLocator] private IGroupCommandEvents _events = null!;
    [InjectFromServiceLocator] private IFeatureStatusProvider _features = null!;

    public void check(Action<GetUserGroupCommand.Response?>? onSuccess, Action<string>? onError) => _sender.send(
        text => onReply(text, onSuccess),
        error =>
        {
            getNavigationContext()?.connectionWasLost = true;
            _model.hideLoadingScreen();
            onError?.Invoke(error);
        });

    private void onReply(string text, Action<GetUserGroupCommand.Response?>? onSuccess)
    {
        try
        {
            var reply = JsonMapper.read<GetUserGroupCommand.Response>(text);
            _events.receivedResponse(reply);
            Club.popups.hideIfShown<NoInternetConnectionPopup>();
            if (reply is { status_code: StatusCode.SUCCESS, data: { } club })
                onMember(reply, club, onSuccess);
            else if (reply.status_code is StatusCode.GROUP_NOT_FOUND or StatusCode.SUCCESS)
                onNoClub(onSuccess);
        }
        finally
        {
            _model.hideLoadingScreen();
        }
    }

    private void onNoClub(Action<GetUserGroupCommand.Response?>? onSuccess)
    {
        onSuccess?.Invoke(null);
        getNavigationContext()?.leaveMembersPages();
    }

    private void onMember(GetUserGroupCommand.Response reply, GetUserGroupCommand.Response.Data club,
        Action<GetUserGroupCommand.Response?>? onSuccess)
    {
        if (getNavigationContext() is { } navigation)
        {
            navigation.isMember = true;
            navigation.groupId = club.groupId;
            var details = new GroupDetailsContext();
            _model.registerContext(GroupDetailsContext.NAME, details);
            details.init(club, _model, navigation.screenIndex != GroupScreens.WeeklyLeaderboardScreen, _features);
        }
        onSuccess?.Invoke(reply);
        _model.getContext<UserGroupInfoPopupContext>(UserGroupInfoPopupContext.NAME)?.init(club);
    }
}
