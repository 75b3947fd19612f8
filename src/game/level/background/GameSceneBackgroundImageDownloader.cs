using System.Security.Cryptography;
using System.Text;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Images;
using Velmora.Game.Match3.View.Background;
using Velmora.Game.Rooms.Scene.Data;

namespace Velmora.Game.Level.Background;

/// <inheritdoc cref="IGameSceneBackgroundImageDownloader"/>
public sealed class GameSceneBackgroundImageDownloader(IConfigProvider configProvider, IImageDownloader imageDownloader)
    : IGameSceneBackgroundImageDownloader
{
    public string? getUrlForRoom(int roomId) => configProvider.getConfig<RoomsConfig>().getRoom(roomId)?.getLevelBackgroundUrl();

    public async Task<Texture?> getTexture(int roomId) => getUrlForRoom(roomId) is { } url && !string.IsNullOrWhiteSpace(url)
        ? await imageDownloader.downloadImageAsync(url, getPathToCacheFolder(), getFileName(url), ImageEncodeFormat.JPEG, clearPath: true)
        : null;

    /// <summary>It holds the picture of one room at a time.</summary>
    public static string getPathToCacheFolder() => "GameSceneBG";

    /// <summary>A name that no address can turn into a path.</summary>
    public static string getFileName(string url) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(url)));
}
