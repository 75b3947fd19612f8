using Velmora.Game.App.Session;
using Velmora.Game.Clubs.Screens.Joining;
using Velmora.Game.Clubs.Screens.Navigation;

namespace Velmora.Game.Clubs.Core;

/// <summary>What a tap on the room's club button does: a member gets the clubs' window, all others an invitation first.</summary>
public sealed class OpenGroupsBehaviour(Action openGroups)
{
    public void execute()
    {
        var model = GameSession.getModel();
        if (model.getContext<GroupHomeScreenIconContext>(GroupHomeScreenIconContext.NAME) is { isVisible: true })
            openGroups();
        else
            JoinTheClubPopupContext.create(model, static () => Club.popups).showPopup().onFind(openGroups);
    }
}
