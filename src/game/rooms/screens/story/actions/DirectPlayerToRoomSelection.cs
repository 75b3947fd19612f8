/*
 * Locks the HUD down to the room selection button and waits for RoomSelectPopup to open, which
 * finishes the action. greyOut switches elements and buttons off and registers their return
 * through afterwards; onEnter registers the removal of its popup listener the same way. Without a
 * scene UI nothing is greyed out, yet the action still waits for the popup.
 */
using Velmora.Game.Rooms.Scene.Ui;
using Velmora.Game.Rooms.Screens.Hud;
using Velmora.Game.Rooms.Screens.Selection;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Greys out all but the button for the choice of rooms, and points at that until the player has opened it.</summary>
public sealed class DirectPlayerToRoomSelection : StoryAction
{
    private const float DelayToShowArrow = 0.5f;

    private static readonly UIElement[] _elements =
    [
        UIElement.SHOW_FULL_ROOM_BUTTON, UIElement.PALETTE_BUTTON, UIElement.SHOW_BOX_BUTTON, UIElement.GROUPS, UIElement.PLAY_BUTTON,
        UIElement.SPECIAL_OFFER,
        UIElement.FB_BUTTON, UIElement.SETTINGS_BUTTON, UIElement.MESSAGES, UIElement.CRYSTALS_METER, UIElement.COINS_METER,
        UIElement.LIVES_METER,
    ];

    protected override void onEnter()
    {
        World.current.find<ButtonToShowBox>()?.stopIconAnimation();
        if (RoomScreens.sceneUI is { } hud)
            greyOut(hud);
        var popup = RoomScreens.popups.getPopup<RoomSelectPopup>(true)!;
        popup.waitPopupOpening(finish);
        afterwards(() => popup.unsubscribeFromOpenning(finish));
    }

    /// <summary>The buttons' state outlives the scene, so they are given back however the action ends.</summary>
    private void greyOut(SceneUIContext hud)
    {
        Array.ForEach(_elements, hud.disableUIElementFSM);
        // The buttons that disableAllBut returns are kept, so that the cleanup enables just those.
        var others = hud.disableAllBut(hud.getButtonContext(UIElement.ROOM_SELECTION));
        var arrow = World.current.delays.add(DelayToShowArrow, true,
            static () => RoomScreens.roomUI?.showArrowFor(0, ShowArrowAction.ToShow.ROOM_SELECTION));
        afterwards(() =>
        {
            arrow.cancel();
            // Once another scene UI has taken this one's place, only the pending arrow is
            // cancelled.
            if (RoomScreens.sceneUI != hud)
                return;
            Array.ForEach(_elements, hud.enableUIElementFSM);
            Array.ForEach(others, hud.enableButton);
            RoomScreens.roomUI?.hideArrowFor(HideArrowAction.ToShow.ROOM_SELECTION);
        });
    }
}
