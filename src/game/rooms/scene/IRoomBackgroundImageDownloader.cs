namespace Velmora.Game.Rooms.Scene;

/// <summary>Fetches the pictures of rooms that the lobby shows.</summary>
public interface IRoomBackgroundImageDownloader
{
    /// <summary>Fetches the next room's picture ahead of time.</summary>
    void loadNextRoomImageAsync();

    /// <summary>The current room's picture, null when there is none.</summary>
    Task<Texture?> loadCurrentRoomImageAsync();
}
