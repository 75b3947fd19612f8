using Velmora.Game.Events.Conflicts;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Data;

namespace Velmora.Game.Rooms.Screens.Story;

/// <summary>Tells the stories how the room and the home stand, in the variables "room" and "home".</summary>
public static class RoomFacts
{
    /// <summary>Sent when the curtains open on a room.</summary>
    public const string ROOM_SHOWN = "onRoomShown";

    /// <summary>Brings the variables up to date, and sends an event to all stories of the scene.</summary>
    public static void tell(string storyEvent)
    {
        var rooms = RoomScreens.service<IRoomsMetadataProvider>();
        var room = roomState(rooms, RoomScreens.service<IRoomManager>().currentRoomId);
        RoomStory.setVariable("room", room);
        RoomStory.setVariable("home", rooms.getRoomIds().All(rooms.areAllItemsOpened) ? "furnished"
            : room == "furnished" && rooms.roomsProgression.getRoomsInProgressCount() == 0 ? "waiting" : "busy");
        RoomStory.broadcast(storyEvent);
    }

    private static string roomState(IRoomsMetadataProvider rooms, int roomId)
    {
        if (rooms.areAllItemsOpened(roomId))
            return RoomScreens.service<IEventFlowConflictResolver>().isActiveFlow(EventFlowTypes.RoomCompleteFlow)
                ? "finishing"
                : "furnished";
        return StoryMachine.globals.getFlag(RoomStory.FIRST_TIME_OPENED) ? "new" : rooms.getOpenBoxesCount(roomId) == 0 ? "empty" : "begun";
    }
}
