using Velmora.Game.Rooms.Scene.Data;

namespace Velmora.Game.Rooms.Screens.Selection;

/// <summary>Decides which rooms get a card, and in which order.</summary>
public sealed class RoomOrder(IRoomsMetadataProvider rooms, RoomsConfig config, RoomsSave saves)
{
    /// <summary>So many rooms are offered beyond those that are finished or begun.</summary>
    public const int MaxRoomsToSelect = 10;

    /// <summary>With enough rooms still to furnish, nobody needs to be promised more.</summary>
    public bool endsWithComingSoon => rooms.getRoomIds().Count(id => !isCompleted(id)) < MaxRoomsToSelect;

    public bool isCompleted(int roomId) => saves.getRoomSaveByRoomId(roomId).isFullyOpen;

    /// <param name="currentRoomId">The room that the player is in.</param>
    /// <param name="selectMode">Whether the next room is being chosen.</param>
    public List<int> getRoomProgression(int currentRoomId, bool selectMode)
    {
        var progression = rooms.roomsProgression;
        if (!selectMode)
            return [.. getSortedRoomsByType(currentRoomId).OrderByDescending(rankOf).ThenBy(progression.isLocked).ThenBy(orderOf)
                .Take(rooms.getRoomIds().Count(id => rankOf(id) > 0) + MaxRoomsToSelect)];
        if (progression.isIntroArea(currentRoomId) && !saves.getRoomSaveByRoomId(currentRoomId).inProgress)
            return [.. rooms.getRoomIds().Where(id => !isCompleted(id)).Take(MaxRoomsToSelect)];
        return [.. getSortedRoomsByType(currentRoomId)
            .OrderByDescending(isCompleted).ThenBy(orderOf).Take(progression.getCompletedRoomsCount() + MaxRoomsToSelect)];
    }

    private IEnumerable<int> getSortedRoomsByType(int currentRoomId) => typeOf(currentRoomId) switch
    {
        RoomType.REGULAR or RoomType.INTRO_AREA => roomsOf(RoomType.REGULAR).Concat(roomsOf(RoomType.FANTASY)),
        RoomType.FANTASY => roomsOf(RoomType.FANTASY).Concat(roomsOf(RoomType.REGULAR)),
        _ => [],
    };

    private IEnumerable<int> roomsOf(RoomType type) => rooms.getRoomIds().Where(id => typeOf(id) == type);

    private RoomType? typeOf(int roomId) => config.getRoom(roomId)?.roomType;

    private int orderOf(int roomId) => config.getRoom(roomId)!.order;

    private int rankOf(int roomId) => isCompleted(roomId) ? 2 : saves.getRoomSaveByRoomId(roomId).inProgress ? 1 : 0;
}
