namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>How far the player has come in the rooms.</summary>
public interface IRoomsProgression
{
    int getCurrentRoomId();

    /// <summary>The room that comes after the current one; 0 after the last.</summary>
    int getNextRoomId();

    bool isLocked(int roomId);
}
