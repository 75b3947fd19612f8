namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>How far the player has come in the rooms. Asking for a room without a save gives it an empty one.</summary>
public interface IRoomsProgression
{
    bool areAllDecorItemsOpened(int roomId);

    /// <summary>Whether an unfinished room has to wait for another that is in progress.</summary>
    bool isLocked(int roomId);

    RoomProgressionStatus getProgressionStatus(int roomId);

    /// <summary>The favourites that are open; the largest number for a finished room.</summary>
    int getFavoriteItemsProgression(int roomId);

    /// <summary>The room that comes after the current one; 0 after the last. One that opens later is none yet.</summary>
    int getNextRoomId();

    /// <summary>The current room as it is stored, whether or not there is such a room.</summary>
    int getCurrentRoomId();

    bool isIntroArea(int roomId);

    /// <summary>Whether the player is in the intro area.</summary>
    bool isFirst();

    int getCompletedRoomsCount();

    IEnumerable<int> getCompletedRoomsIds();

    int getRoomsInProgressCount();

    int getAnimatedItemsOpenCount(int roomId);

    int getDecorItemsOpenCount(int roomId);

    int getOpenBoxesCount(int roomId);
}
