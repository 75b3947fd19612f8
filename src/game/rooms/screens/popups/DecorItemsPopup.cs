using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Rooms.Screens.Popups;

/// <summary>All things of the room, those that stand and those to come.</summary>
public sealed class DecorItemsPopup : ClosablePopup;
