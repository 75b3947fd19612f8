/*
 * Tells the popup manager to hide RoomSelectPopup and finishes right after the call, awaiting
 * nothing.
 */
using Velmora.Game.Rooms.Screens.Selection;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Closes the choice of rooms.</summary>
public sealed class HideRoomSwitchPopupAction : InstantAction
{
    protected override void act() => RoomScreens.popups.hidePopup<RoomSelectPopup>();
}
