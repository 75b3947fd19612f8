namespace Velmora.Game.Rooms.Scene;

/// <summary>Knows the rooms and which of them the player is in.</summary>
public interface IRoomManager
{
    int currentRoomId { get; }

    void setCurrentRoomId(int roomId);

    /// <summary>The room that the player was in before.</summary>
    int previousRoomId { get; }
}
