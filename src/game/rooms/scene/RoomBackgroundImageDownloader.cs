using Velmora.Game.Content.Images;
using Velmora.Game.Core.Registry;
using Velmora.Game.Net.Screens;
using Velmora.Game.Rooms.Scene.Data;

namespace Velmora.Game.Rooms.Scene;

/// <inheritdoc cref="IRoomBackgroundImageDownloader"/>
public sealed class RoomBackgroundImageDownloader : IRoomBackgroundImageDownloader
{
    private const string PATH_TO_LOBBY_BACKGROUNDS = "LobbyBackgrounds";

    private readonly IServiceLocator _serviceLocator;

    public RoomBackgroundImageDownloader(IServiceLocator serviceLocator)
    {
        _serviceLocator = serviceLocator;
        _serviceLocator.getService<IRoomsMetadataProvider>().roomCompleted += _ => loadNextRoomImageAsync();
    }

    public void loadNextRoomImageAsync() => load(provider => provider.getNextRoomBackgroundLink()).forget();

    public Task<Texture?> loadCurrentRoomImageAsync() => load(provider => provider.getCurrentRoomBackgroundLink());

    private async Task<Texture?> load(Func<ILobbyImageProvider, (string path, string folder)> choose)
    {
        var downloader = await _serviceLocator.awaitServiceAsync<IImageDownloader>();
        var (path, folder) = choose(await _serviceLocator.awaitServiceAsync<ILobbyImageProvider>());
        // A room that is unknown, or has no picture of its own, leaves the lobby with the one that ships with the game.
        if (path.Length == 0)
            return null;
        return await downloader.downloadImageAsync(URLUtils.assembleUrl(path), Path.Combine(PATH_TO_LOBBY_BACKGROUNDS, folder),
            path[(path.LastIndexOf('/') + 1)..], ImageEncodeFormat.JPEG, clearPath: true);
    }
}
