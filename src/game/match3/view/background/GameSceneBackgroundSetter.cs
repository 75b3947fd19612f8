using System.Numerics;
using Velmora.Engine;
using Velmora.Game.App.Registry;
using Velmora.Game.Net.Api;
using Velmora.Game.Rooms.Scene.Data;

namespace Velmora.Game.Match3.View.Background;

/// <summary>Shows the room that the player furnishes behind its levels. Until its picture is there, and for rooms without one, the built-in one stays.</summary>
public sealed class GameSceneBackgroundSetter : Component
{
    [Field] private Image _background = null!;
    [Field] private AspectFitter _aspectRatioFitter = null!;

    private string _backgroundPath = "";

    /// <summary>Looks for the current room's picture again; does nothing while it is shown already.</summary>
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
        if (path == _backgroundPath)
            return;
        var texture = path.Length == 0 ? null : await downloader.getTexture(room);
        // A picture that didn't come is asked for again the next time.
        if (texture == null || isDestroyed)
            return;
        _backgroundPath = path;
        _background.sprite = new Sprite(texture, pivot: Vector2.Zero);
        _aspectRatioFitter.ratio = texture.width / (float)texture.height;
    }

    /// <summary>The player may have moved on to another room since the last level.</summary>
    protected override void onEnabled() => setBackgroundAsync().forget();
}
