namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>Stands where there is one room, in which the player always is.</summary>
public sealed class SingleRoomProgression(IRoomManager roomManager) : IRoomsProgression
{
    public int getCurrentRoomId() => roomManager.currentRoomId;

    public int getNextRoomId() => 0;

    public bool isLocked(int roomId) => roomId != getCurrentRoomId();
}
