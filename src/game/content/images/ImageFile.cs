namespace Velmora.Game.Content.Images;

/// <summary>Pictures as files in the cache. What can't be read counts as missing, so that it is fetched again.</summary>
internal static class ImageFile
{
    private static readonly byte[] _jpeg = [0xFF, 0xD8, 0xFF], _png = [0x89, (byte)'P', (byte)'N', (byte)'G'],
        _webp = [.. "WEBP"u8];

    /// <summary>The picture in a file, null when there is none that can be read.</summary>
    internal static async Task<Texture?> load(string path, string source)
    {
        var file = await ContentDownload.read(path);
        if (file.status == 404)
            return null;
        if (file.error == null && await decode(file.body) is { } texture)
            return texture;
        Log.error($"{source} : can't load sprite {file.error ?? path}");
        return null;
    }

    internal static Task<Texture?> decode(byte[] file) => World.current.loop.onWorker(() => Texture.decode(file));

    /// <summary>
    /// Whether a received picture is kept as it came: it has the wanted format, or one that shows the same in fewer bytes.
    /// </summary>
    internal static bool isKept(ReadOnlySpan<byte> received, ImageEncodeFormat format)
    {
        var isSmall = received.StartsWith(_jpeg) || received.Length > 12 && received[8..].StartsWith(_webp);
        return format switch
        {
            ImageEncodeFormat.JPEG => isSmall,
            ImageEncodeFormat.PNG => isSmall || received.StartsWith(_png),
            _ => throw new ArgumentOutOfRangeException("encodeFormat"),
        };
    }

    /// <summary>Writes a picture whole or not at all; a failure is logged and does no harm.</summary>
    internal static Task save(Texture texture, byte[] received, string path, ImageEncodeFormat format, bool clearsFolder, string source) =>
        save(() => isKept(received, format) ? received : format == ImageEncodeFormat.JPEG ? texture.toJpeg() : texture.toPng(),
            path, clearsFolder, source);

    /// <inheritdoc cref="save(Texture, byte[], string, ImageEncodeFormat, bool, string)"/>
    internal static Task save(Func<byte[]> encode, string path, bool clearsFolder, string source) =>
        World.current.loop.onWorker(() =>
        {
            try
            {
                AtomicFile.write(path, encode());
                if (clearsFolder)
                    foreach (var other in Directory.GetFiles(Path.GetDirectoryName(path)!))
                        if (other != path)
                            File.Delete(other);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                Log.error($"{source} : {error.Message}");
            }
        });
}
