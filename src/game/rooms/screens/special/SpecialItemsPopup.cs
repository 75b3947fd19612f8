using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Rooms.Screens.Special;

/// <summary>Shows the favourites of the room, and which of them have been found.</summary>
public sealed class SpecialItemsPopup : UnclosablePopup
{
    [Field] public Button touchZone = null!;
}
