using SkiaSharp;

namespace Velmora.Engine;

/// <summary>Reads the pixels of built pictures; may be used on any thread.</summary>
public sealed class PictureReader
{
    private readonly Func<string, SKCodec?> _open;

    /// <summary>Reads from the folder into which the pictures were built.</summary>
    public PictureReader(string folder) =>
        _open = name => Path.Combine(folder, name) is var file && File.Exists(file) ? SKCodec.Create(file) : null;

    /// <summary>Reads files that lie in memory, by their name.</summary>
    public PictureReader(Func<string, byte[]?> readFile) => _open = name =>
    {
        if (readFile(name) is not { } bytes)
            return null;
        using var data = SKData.CreateCopy(bytes);
        return SKCodec.Create(data);
    };

    /// <summary>
    /// The premultiplied pixels of a picture at scale 1 or 2, in the order that suits the machine, or
    /// null where the file is missing or broken. The caller disposes them.
    /// </summary>
    public SKBitmap? read(PictureInfo picture, int scale) => decode(nameOf(picture.path, scale));

    /// <summary>Where the build puts a picture.</summary>
    public static string fileOf(string folder, string path, int scale) => Path.Combine(folder, nameOf(path, scale));

    /// <summary>The name of a picture's file.</summary>
    public static string nameOf(string path, int scale) => scale switch
    {
        1 => path + ".png",
        2 => path + "@2x.png",
        _ => throw new ArgumentOutOfRangeException(nameof(scale), scale, "Pictures are built at scale 1 and 2."),
    };

    private SKBitmap? decode(string name)
    {
        using var codec = _open(name);
        if (codec == null)
            return null;
        var bitmap = new SKBitmap(new SKImageInfo(codec.Info.Width, codec.Info.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        if (codec.GetPixels(bitmap.Info, bitmap.GetPixels()) == SKCodecResult.Success)
            return bitmap;
        bitmap.Dispose();
        return null;
    }
}
