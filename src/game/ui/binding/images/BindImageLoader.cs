using Velmora.Game.Content.Images;

namespace Velmora.Game.Ui.Binding.Images;

/// <summary>Shows a picture from the net. Only the newest address counts.</summary>
public sealed class BindImageLoader : BindValue<string>
{
    private ImageLoader? _loader;
    private string _deferred = "";
    private int _downloads;

    /// <inheritdoc/>
    public override void init()
    {
        _loader ??= new ImageLoader(this, static () =>
            Path.Combine(World.current.options.cacheFolder ?? Path.GetTempPath(), ImagePreloader.FOLDER));
        base.init();
    }

    /// <inheritdoc/>
    protected override void show(string value)
    {
        if (value.Length > 0)
            _deferred = value;
    }

    /// <inheritdoc/>
    protected override void onFrame()
    {
        if (_deferred.Length > 0)
            load();
    }

    // Apart from the frame's callback, which would otherwise make the closure in every frame.
    private void load()
    {
        stopAllRoutines();
        var download = ++_downloads;
        run(_loader!.loadImageRoutine(_deferred, texture => show(texture, download), error => report(error, download)));
        _deferred = "";
    }

    private void show(Texture texture, int download)
    {
        if (download == _downloads && get<Image>() is { } image)
            image.sprite = new Sprite(texture);
    }

    private void report(string error, int download)
    {
        if (download == _downloads)
            Log.error($"[{nameof(BindImageLoader)}] sprite loading error: {error}");
    }
}
