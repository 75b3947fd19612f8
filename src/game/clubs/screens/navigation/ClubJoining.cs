using Velmora.Game.App.Session;
using Velmora.Game.Clubs.Core;
using Velmora.Game.Clubs.Core.Monitors;
using Velmora.Game.Clubs.Core.Senders;
using Velmora.Game.Clubs.Net;
using Velmora.Game.Clubs.Screens.Joining;
using Velmora.Game.Clubs.Screens.Popups;
using Velmora.Game.Core.Json;
using Velmora.Game.Net.Transport;
using Velmora.Game.Ui.Binding;
using static Velmora.Game.Clubs.Screens.Navigation.GroupScreens;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Game.Clubs.Screens.Navigation;

/// <summary>The way into a club: finding it, looking at it, and joining it.</summary>
public sealed class ClubJoining(GroupsNavigationContext navigation, IModel model, ICheckGroupStatusLogic status)
{
    private bool _isFromSearch;

    private ClubPreviewContext? preview => model.getContext<ClubPreviewContext>(ClubPreviewContext.NAME);

    private SearchGroupContext? search => model.getContext<SearchGroupContext>(SearchGroupContext.Name);

    public void showRecommended()
    {
        navigation.screenIndex = RecommendedGroupsScreen;
        if (model.getContext<RecommendedGroupsContext>(RecommendedGroupsContext.Name) is not { } recommended || search is not { } found)
            return;
        recommended.groupSelectedCallback = found.groupSelectedCallback = showPreview;
        recommended.getRecommendedGroupCommand?.Invoke();
    }

    public void showSearch()
    {
        navigation.screenIndex = ClubSearch;
        preview?.setSource(JoinGroupCommand.Source.Search);
        // One who was removed in the chat comes here without having seen the recommended clubs.
        search?.groupSelectedCallback = showPreview;
        navigation.onScreenIndexSet -= leaveSearch;
        navigation.onScreenIndexSet += leaveSearch;
    }

    public void showPreview(int groupId)
    {
        _isFromSearch = navigation.screenIndex == ClubSearch || _isFromSearch && navigation.screenIndex == ClubPreview;
        var wish = navigation.stopWaiting();
        new GetGroupInfoSender(GameSession.service<ICommandSender>()) { getGroupId = () => groupId }.send(text =>
        {
            if (wish != navigation.wishes)
                return;
            takeInfo(text);
            navigation.arriveAt(ClubPreview, wish);
        }, _ => navigation.arriveAt(NoInternetConnectionScreen, wish));
        navigation.run("navigationBtnClick");
    }

    /// <summary>Back from a club to the list in which it was found.</summary>
    public void leavePreview()
    {
        if (_isFromSearch)
            searchAgain();
        else
            navigation.screenIndex = RecommendedGroupsScreen;
    }

    private void leaveSearch(GroupScreens screen)
    {
        if (screen == RecommendedGroupsScreen)
            preview?.setSource(JoinGroupCommand.Source.Listing);
    }

    private void takeInfo(string text)
    {
        if (JsonMapper.read<GetGroupInfoCommand.Response>(text) is not { status_code: StatusCode.SUCCESS, data: { } club })
            return;
        preview?.init(club, onJoined, onRefused);
        navigation.groupId = club.groupId;
        navigation.setGroupIcon(club.icon);
    }

    /// <summary>The last seat may have gone meanwhile, or the door was closed: the list from which the player came is renewed.</summary>
    private void onRefused()
    {
        GameSession.Instance?.showErrorPopup(Club.text("clubTakesNobody"), null);
        if (navigation.screenIndex != ClubPreview)
            return;
        if (_isFromSearch)
            searchAgain();
        else
            showRecommended();
    }

    private void searchAgain()
    {
        var wanted = search!.groupNameToFind;
        navigation.screenIndex = ClubSearch;
        // The page begins anew when it opens.
        search.groupNameToFind = wanted;
        search.searchGroupCommand?.Invoke();
    }

    private void onJoined()
    {
        model.showLoadingScreen();
        Club.popups.hideIfShown<SearchGroupPopup>();
        var monitor = GameSession.service<IJoinGroupMonitor>();
        var wish = navigation.stopWaiting();
        status.check(reply =>
        {
            if (reply == null)
                return;
            navigation.setHomeScreenIcon(reply.data?.icon ?? 0);
            // Whoever has opened another page for players without a club can do nothing there any more.
            if (wish == navigation.wishes || navigation.isForStrangers)
                navigation.showFirstScreen(reply);
            monitor.onJoinToGroupSuccess?.Invoke(reply);
        }, error => monitor.onJoinToGroupError?.Invoke(error));
    }
}
