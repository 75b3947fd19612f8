using SkiaSharp;

namespace Velmora.Engine;

/// <summary>Reads the pixels of built pictures; may be used on any thread.</summary>
public sealed class PictureReader
{
    private readonly string _folder;

    /// <summary>Reads from the folder into which the pictures were built.</summary>
    public PictureReader(string folder) => _folder = folder;

    /// <summary>The premultiplied pixels of a picture at scale 1 or 2, in the order that suits the machine, or null where the file is missing or broken. The caller disposes them.</summary>
    public SKBitmap? read(PictureInfo picture, int scale) => decode(fileOf(_folder, picture.path, scale));

    /// <summary>The same on a worker thread.</summary>
    public Task<SKBitmap?> readAsync(PictureInfo picture, int scale) => Task.Run(() => read(picture, scale));

    /// <summary>Where the build puts a picture.</summary>
    public static string fileOf(string folder, string path, int scale) => scale switch
    {
        1 => Path.Combine(folder, path + ".png"),
        2 => Path.Combine(folder, path + "@2x.png"),
        _ => throw new ArgumentOutOfRangeException(nameof(scale), scale, "Pictures are built at scale 1 and 2."),
    };

    private static SKBitmap? decode(string file)
    {
        using var codec = File.Exists(file) ? SKCodec.Create(file) : null;
        if (codec == null)
            return null;
        var bitmap = new SKBitmap(new SKImageInfo(codec.Info.Width, codec.Info.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        if (codec.GetPixels(bitmap.Info, bitmap.GetPixels()) == SKCodecResult.Success)
            return bitmap;
        bitmap.Dispose();
        return null;
    }
}
