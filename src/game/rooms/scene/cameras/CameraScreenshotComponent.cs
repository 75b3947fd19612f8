namespace Velmora.Game.Rooms.Scene.Cameras;

/// <summary>Takes a still picture of the room, which stands in for it while the room is off.</summary>
public sealed class CameraScreenshotComponent : Component
{
    private static readonly Shared<Texture?> _screenShotTexture = new();

    [Field] private Material? _shader;
    [Field] private int _iteration = 2;
    [Field] private int reduceQualityTimes = 1;
    [Field] private DownSampleMode _downSampleMode;
    [Field] private bool _blurEnabled;

    public enum DownSampleMode { Off = 0, Half = 1, Quarter = 2 }

    /// <summary>The last picture; null before the first.</summary>
    public static Texture? screenShotTexture => _screenShotTexture.value;

    /// <summary>Gives an image the last picture, if there is one.</summary>
    public static void setRoomRenderTexture(Image image)
    {
        if (screenShotTexture is { } picture)
            image.sprite = new Sprite(picture);
    }

    public void makeScreenshot()
    {
        var camera = get<Camera>()!;
        var (width, height) =
            (Math.Max(1, (int)camera.pixelRect.width / reduceQualityTimes), Math.Max(1, (int)camera.pixelRect.height / reduceQualityTimes));
        if (screenShotTexture is not { } picture || (picture.width, picture.height) != (width, height))
        {
            screenShotTexture?.Dispose();
            _screenShotTexture.value = picture = new Texture(width, height, "room") { repeatsEdge = true };
        }
        camera.render(picture);
        if (_blurEnabled)
            blur(picture, picture);
    }

    public void blur(Texture source, Texture destination)
    {
        var (width, height) = (Math.Max(1, source.width >> (int)_downSampleMode), Math.Max(1, source.height >> (int)_downSampleMode));
        using Texture first = new(width, height) { repeatsEdge = true }, second = new(width, height) { repeatsEdge = true };
        source.copyTo(first);
        for (var i = 0; i < _iteration; i++)
        {
            first.copyTo(second, _shader);
            second.copyTo(first, _shader);
        }
        first.copyTo(destination);
    }
}
