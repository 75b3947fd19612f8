namespace Velmora.Game.Rooms.Scene;

/// <summary>Knows which room the player is in. An id that no room has stands for the intro area.</summary>
public interface IRoomManager
{
    int currentRoomId { get; }

    /// <summary>The room that was current before the last change.</summary>
    int previousRoomId { get; }

    void setCurrentRoomId(int roomId);
}
