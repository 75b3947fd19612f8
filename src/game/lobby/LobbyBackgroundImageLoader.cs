using Velmora.Game.App.Session;
using Velmora.Game.Core.Registry;
using Velmora.Game.Core.Ui;
using Velmora.Game.Rooms.Scene;

namespace Velmora.Game.Lobby;

/// <summary>
/// Shows the picture of the room that the player is in behind the lobby, or the picture that ships with the game. Where
/// that one is put together from layers, no picture is set and the layers stay as they are.
/// </summary>
public sealed class LobbyBackgroundImageLoader : Component
{
    [Field] private Image? _image;
    [Field] private AspectFitter? _aspectRatioFitter;
    [Field] private Sprite? _phoneImage;
    [Field] private Sprite? _tabletImage;

    /// <summary>The layers that stand there where no picture takes their place.</summary>
    [Field] private SceneObject? _layers;

    /// <summary>Comes with the picture.</summary>
    [Field] private SceneObject? _frame;

    /// <summary>Goes when the picture comes.</summary>
    [Field] private SceneObject? _withoutPicture;

    [Field] private bool _verboseLog;

    private Task? _bringing;
    private Texture? _texture;

    /// <summary>Raised each time a picture has been shown.</summary>
    [Field] public SceneEvent backgroundImageShown { get; } = new();

    /// <summary>Ends when a picture stands there, whether it came from the network or not.</summary>
    public async Task loadImageAsync()
    {
        if (_bringing != null)
            await _bringing;
        var downloader = await GameSession.getServiceLocator().awaitServiceAsync<IRoomBackgroundImageDownloader>();
        try
        {
            await bring(await downloader.loadCurrentRoomImageAsync());
            if (_frame is { isActive: true })
                await Pictures.bring(_frame);
        }
        catch (Exception error)
        {
            if (_verboseLog)
                Log.error("[LobbyBackgroundImageLoader load lobby image error : ] + " + error.Message);
            show(null);
        }
    }

    /// <summary>Shows the picture when it comes, and leaves everything as it is when it doesn't.</summary>
    public void loadImage() => GameSession.getServiceLocator().waitService<IRoomBackgroundImageDownloader>(downloader =>
        downloader.loadCurrentRoomImageAsync().ContinueWith(loading =>
        {
            if (loading is { IsCompletedSuccessfully: true, Result: { } texture })
                bring(texture).forget();
        }, TaskScheduler.FromCurrentSynchronizationContext()).forget());

    /// <summary>Whoever the player is, layers, logo and buttons are wanted: they come while the game logs in.</summary>
    protected override void onCreated()
    {
        if (_layers == null)
            return;
        _bringing = Task.WhenAll(Pictures.bring(_layers, includeInactive: false), Pictures.bring(sceneObject));
        // Which of the houses is seen turns out later.
        Pictures.bring(_layers).forget();
    }

    /// <summary>No other scene shows it, and it is the largest picture of all.</summary>
    protected override void onDestroyed() => _texture?.Dispose();

    private async Task bring(Texture? texture)
    {
        if (texture != null)
            await Pictures.bring(texture);
        show(texture);
    }

    private void show(Texture? texture)
    {
        if (isDestroyed)
        {
            texture?.Dispose();
            return;
        }
        if (texture != null && _image != null)
            put(new Sprite(texture));
        else
            useDefaultPic();
        if (texture != null)
        {
            _texture?.Dispose();
            _texture = texture;
        }
        backgroundImageShown.invoke();
    }

    private void useDefaultPic()
    {
        if (_verboseLog)
            Log.info("<color=green>[LobbyBackgroundImageLoader] default picture is using </color>");
        if ((ScreenUtils.getAspectRatio() == AspectRatio.WIDE ? _phoneImage : _tabletImage) is { } picture)
            put(picture);
    }

    private void put(Sprite picture)
    {
        if (_image == null)
            return;
        _image.sprite = picture;
        _image.sceneObject.setActive(true);
        _frame?.setActive(true);
        _withoutPicture?.setActive(false);
        if (_aspectRatioFitter != null)
            _aspectRatioFitter.ratio = picture.size.X / picture.size.Y;
    }
}
