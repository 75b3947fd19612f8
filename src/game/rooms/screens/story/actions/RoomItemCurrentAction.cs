using Velmora.Game.Rooms.Scene;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Branches on the thing that the player is busy with.</summary>
public sealed class RoomItemCurrentAction() : RoomItemCheckAction(RoomStory.CURRENT_ITEM_ID);
