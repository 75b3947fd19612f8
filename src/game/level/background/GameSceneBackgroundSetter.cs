using System.Numerics;
using Velmora.Game.Core.Registry;
using Velmora.Game.Match3.View;
using Velmora.Game.Match3.View.Background;
using Velmora.Game.Net.Api;
using Velmora.Game.Rooms.Scene.Data;

namespace Velmora.Game.Level.Background;

/// <summary>
/// Shows the room that the player furnishes behind its levels. Until its picture is
/// there, and for rooms without one, the built-in one stays.
/// </summary>
public sealed class GameSceneBackgroundSetter : Component
{
    [Field] private Image _background = null!;
    [Field] private AspectFitter _aspectRatioFitter = null!;

    private string _backgroundPath = "";
    private Texture? _cachedTexture;

    /// <summary>Looks for the current room's picture again; fetches nothing while it is shown already.</summary>
    public async Task setBackgroundAsync()
    {
        if (GameAround.services is not { } services)
            return;
        var server = await services.awaitServiceAsync<IClientServerAPI>();
        var rooms = await services.awaitServiceAsync<IRoomsProgression>();
        var downloader = await services.awaitServiceAsync<IGameSceneBackgroundImageDownloader>();
        await server.ensureAuthCompleteAsync();
        var room = rooms.getCurrentRoomId();
        var path = downloader.getUrlForRoom(room) ?? "";
        // A picture that didn't come is asked for again the next time.
        if (path == _backgroundPath || await downloader.getTexture(room) is not { } texture)
            return;
        // A slow picture must not take the place of the next room's.
        if (isDestroyed || room != rooms.getCurrentRoomId())
        {
            texture.Dispose();
            return;
        }
        _backgroundPath = path;
        setupSprite(texture);
    }

    /// <summary>The player may have moved on to another room since the last level.</summary>
    protected override void onEnabled() => setBackgroundAsync().forget();

    protected override void onDestroyed() => _cachedTexture?.Dispose();

    private void setupSprite(Texture texture)
    {
        _cachedTexture?.Dispose();
        _cachedTexture = texture;
        _background.sprite = new Sprite(texture, pivot: Vector2.Zero);
        _aspectRatioFitter.ratio = texture.width / (float)texture.height;
    }
}
