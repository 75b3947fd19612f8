using Velmora.Game.Rooms.Scene;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Branches on what the player has just bought.</summary>
public sealed class RoomItemBoughAction() : RoomItemCheckAction(RoomStory.BOUGHT_ITEM_ID);
