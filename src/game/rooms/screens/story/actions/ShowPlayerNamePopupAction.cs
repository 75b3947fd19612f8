using Velmora.Game.Account.Avatars;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Events;
using Velmora.Game.Rooms.Scene;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Asks for the player's name and picture, and waits for the answer.</summary>
public sealed class ShowPlayerNamePopupAction : StoryAction
{
    protected override void onEnter()
    {
        RoomScreens.popups.showPopup<PlayerNamePopup>();
        var context = RoomScreens.model.getContext<PlayerNamePopupContext>(PlayerNamePopupContext.NAME)!;
        context.confirmCommand += onConfirm;
        afterwards(() => context.confirmCommand -= onConfirm);
    }

    private void onConfirm()
    {
        GameSession.service<IEventManager>().invoke(RoomSceneEvents.PLAYER_NAME_SET);
        RoomScreens.popups.hidePopup<PlayerNamePopup>();
        finish();
    }
}
