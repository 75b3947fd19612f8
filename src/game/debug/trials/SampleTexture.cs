using SkiaSharp;

namespace Velmora.Game.Debug.Trials;

/// <summary>Gives the raw image on the same object pixels to show: a rose disc on sky blue, with a yellow dot at its upper right.</summary>
public sealed class SampleTexture : Component
{
    private Texture? _texture;

    protected override void onCreated()
    {
        _texture = new Texture(128, 128, "sample") { repeatsEdge = true };
        using var canvas = new SKCanvas(_texture.pixels);
        using var paint = new SKPaint { Color = new SKColor(0xFFF4607F), IsAntialias = true };
        canvas.Clear(new SKColor(0xFF8FD3FF));
        canvas.DrawCircle(64, 64, 44, paint);
        paint.Color = new SKColor(0xFFFFD24A);
        canvas.DrawCircle(96, 32, 16, paint);
        get<RawImage>()?.texture = _texture;
    }

    protected override void onDestroyed() => _texture?.Dispose();
}
