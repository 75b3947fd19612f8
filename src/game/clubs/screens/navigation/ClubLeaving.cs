using Velmora.Game.App.Session;
using Velmora.Game.Clubs.Core;
using Velmora.Game.Clubs.Core.Monitors;
using Velmora.Game.Clubs.Core.Senders;
using Velmora.Game.Clubs.Screens.Chat;
using Velmora.Game.Clubs.Screens.Members;
using Velmora.Game.Clubs.Screens.Popups;
using Velmora.Game.Core.Device;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Net.Transport;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Screens.Navigation;

/// <summary>The ways out of a club: the player's own, and that of a member whom the owner removes.</summary>
public sealed class ClubLeaving(GroupsNavigationContext navigation, IModel model)
{
    private readonly ICommandSender _sender = GameSession.service<ICommandSender>();

    /// <summary>The device of the member beside whose row the button for it stands.</summary>
    public string memberToRemove { get; set; } = "";

    public void removeMember()
    {
        var wish = navigation.wishes;
        new KickGroupMemberSender(_sender, () => memberToRemove, () => navigation.groupId).send(showAgain, showAgain);

        void showAgain(string replyOrError)
        {
            navigation.removePlayerOverlay = false;
            navigation.onCheckStatusAndGoToScreen(navigation.screenIndex, wish == navigation.wishes);
        }
    }

    public void askToLeave()
    {
        model.registerContext(GroupConfirmationContext.NAME,
            new GroupConfirmationContext(Club.text("areYouSureLeaveGroup")) { onYes = leave });
        model.runCommand("showGroupConfirmationPopup");
    }

    private void leave()
    {
        model.showLoadingScreen();
        new LeaveGroupSender(_sender, GameSession.service<IEventsStatusRequester>(), GameSession.service<IDeviceIdentifierProvider>(),
            () => navigation.groupId).send(reply =>
        {
            if (Club.isSuccess(reply))
                onLeft();
            model.hideLoadingScreen();
        }, _ =>
        {
            navigation.run("gotoNoInternetConnectionScreen");
            model.hideLoadingScreen();
        });
    }

    private void onLeft()
    {
        navigation.forgetClub();
        GameSession.service<ILeaveGroupMonitor>().onGroupLeft?.Invoke();
        GroupHomeScreenIconContext.show(model, GameSession.service<IGroupIconsProvider>(), 0, 0);
        model.getContext<ChatContext>(ChatContext.NAME)?.clearMessages();
    }
}
