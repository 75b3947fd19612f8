namespace Velmora.Game.Rooms.Scene;

/// <summary>Says which picture of a room the lobby shows: its path on the delivery network, and a folder name to keep it under.</summary>
public interface ILobbyImageProvider
{
    /// <summary>The picture of the room that the player is in; two empty texts when the room is unknown.</summary>
    (string path, string folder) getCurrentRoomBackgroundLink();

    /// <summary>The picture of the room that comes next, or of the current one after the last.</summary>
    (string path, string folder) getNextRoomBackgroundLink();
}
