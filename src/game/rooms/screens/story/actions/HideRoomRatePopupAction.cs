/*
 * Finishes when the animation of the stars has ended, or at once if the popup is not on the scene;
 * the popup itself goes a moment later, which the action does not await.
 */
using Velmora.Game.Rooms.Screens.Rating;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Lets the stars fade, and takes their popup away.</summary>
public sealed class HideRoomRatePopupAction : StoryAction
{
    private const float DelayToHidePopup = 0.05f;

    protected override void onEnter() => finishAfter(hide());

    private static async Task hide()
    {
        if (RoomScreens.popups.getPopup<RoomRatePopup>(false) is not { IsActiveOnScene: true } popup)
            return;
        await popup.playHideStarsAnimation();
        World.current.delays.add(DelayToHidePopup, true, popup.hideWithoutAnswer);
    }
}
