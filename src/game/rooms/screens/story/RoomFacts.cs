using Velmora.Game.Account.Levels;
using Velmora.Game.App.Session;
using Velmora.Game.Events.Conflicts;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Data;

namespace Velmora.Game.Rooms.Screens.Story;

/// <summary>Tells the stories how the player stands, in the variables "room", "home", "finished" and "level".</summary>
public static class RoomFacts
{
    /// <summary>Sent when the curtains open on a room.</summary>
    public const string ROOM_SHOWN = "onRoomShown";

    /// <summary>Sent when the player is back from a level.</summary>
    public const string LEVEL_LEFT = "onLevelLeft";

    /// <summary>Sent when the gift for a finished room has been taken. The choice of the next room waits for what is said then.</summary>
    public const string ROOM_REWARDED = "onRoomRewarded";

    /// <summary>Brings the variables up to date, and sends an event to all stories of the scene.</summary>
    public static void tell(string storyEvent)
    {
        var rooms = GameSession.service<IRoomsMetadataProvider>();
        var room = roomState(rooms, GameSession.service<IRoomManager>().currentRoomId);
        RoomStory.setVariable("room", room);
        RoomStory.setVariable("home", rooms.getRoomIds().All(rooms.areAllItemsOpened) ? "furnished"
            : room == "furnished" && rooms.roomsProgression.getRoomsInProgressCount() == 0 ? "waiting" : "busy");
        RoomStory.setVariable("finished", $"{rooms.roomsProgression.getCompletedRoomsCount()}");
        RoomStory.setVariable("level", GameSession.service<ILevelProgression>().getLevelNumber() == 1 ? "first" : "later");
        RoomStory.broadcast(storyEvent);
    }

    private static string roomState(IRoomsMetadataProvider rooms, int roomId)
    {
        if (rooms.areAllItemsOpened(roomId))
            return GameSession.service<IEventFlowConflictResolver>().isActiveFlow(EventFlowTypes.RoomCompleteFlow)
                ? "finishing"
                : "furnished";
        return !RoomScreens.player.rooms.getRoomSaveByRoomId(roomId).isOpenedFirstTime ? "new" : rooms.getOpenBoxesCount(roomId) == 0 ? "empty" : "begun";
    }
}
