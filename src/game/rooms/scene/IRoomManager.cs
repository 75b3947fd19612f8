namespace Velmora.Game.Rooms.Scene;

/// <summary>Knows the rooms and which of them the player is in.</summary>
public interface IRoomManager
{
    int currentRoomId { get; }
}
