using Velmora.Game.App.Session;
using Velmora.Game.Rooms.Screens.Selection;
using CardState = Velmora.Game.Rooms.Screens.Selection.RoomItemContext.RoomItemAnimationState;

namespace Velmora.Game.Rooms.Scene.Ui.Flows;

/// <inheritdoc cref="IRoomSelectShowCompleteAnimation"/>
public sealed class RoomSelectShowCompleteAnimation : IRoomSelectShowCompleteAnimation
{
    private const float kRoomSelectPopupAppearingDelay = 0.1f;
    private const float kCheckMarkAnimationDelay = 0.5f;
    private const float kMovingAnimationDelay = 0.3f;

    public void startRoomSelectPopupAnimation(Component runner, Action? onRoomSelectPopupHidden)
    {
        var rooms = GameSession.getModel().getContext<RoomsContext>(RoomsContext.NAME)!;
        rooms.updateCurrentRoomItemOnPopupOpening(CardState.NoIndicators);
        rooms.updateNextRoomItemFromFsmAction(CardState.NoIndicators);
        var popup = RoomServices.popups.showPopup<RoomSelectPopup>()!;
        popup.hiddingCompleteCallback += onHidden;
        rooms.roomSelectPopupInteractable = false;
        rooms.moveToCurrentRoomItem();
        runner.run(goToCheckMarkAnimation(rooms));

        void onHidden()
        {
            popup.hiddingCompleteCallback = (popup.hiddingCompleteCallback - onHidden)!;
            onRoomSelectPopupHidden?.Invoke();
        }
    }

    private static IEnumerator<Wait> goToCheckMarkAnimation(RoomsContext rooms)
    {
        rooms.updateNextRoomItemFromFsmAction(CardState.CloseToOpenAnimationStart);
        yield return Wait.seconds(kRoomSelectPopupAppearingDelay);
        rooms.updateCurrentRoomItemOnPopupOpening(CardState.CheckmarkAnimationStart);
        yield return Wait.seconds(kCheckMarkAnimationDelay);
        rooms.moveToNextRoomItem();
        yield return Wait.seconds(kMovingAnimationDelay);
        rooms.updateNextRoomItemFromFsmAction(CardState.UnlockCardAnimationStart);
        rooms.roomSelectPopupInteractable = true;
    }
}
