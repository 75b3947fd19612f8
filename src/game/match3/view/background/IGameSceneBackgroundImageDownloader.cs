namespace Velmora.Game.Match3.View.Background;

/// <summary>Fetches the picture that lies behind the levels of a room.</summary>
public interface IGameSceneBackgroundImageDownloader
{
    /// <summary>The address of a room's picture; null or empty when it has none of its own.</summary>
    string? getUrlForRoom(int roomId);

    /// <summary>A room's picture, from this device or from its address; null when neither has one.</summary>
    Task<Texture?> getTexture(int roomId);
}
