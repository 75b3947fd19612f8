using Velmora.Game.Rooms.Screens.Special;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Closes the popup with the favourites.</summary>
public sealed class HideSpecialItemsPopupAction : InstantAction
{
    protected override void act() => RoomScreens.popups.hidePopup<SpecialItemsPopup>();
}
