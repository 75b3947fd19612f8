namespace Velmora.Game.Content.Images;

/// <summary>Pictures as files in the cache. What can't be read counts as missing, so that it is fetched again.</summary>
internal static class ImageFile
{
    private static readonly byte[] _jpeg = [0xFF, 0xD8, 0xFF], _png = [0x89, (byte)'P', (byte)'N', (byte)'G'];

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
    /// Writes a picture whole or not at all; a failure is logged and does no harm.
    /// What came in the wanted format is kept as it came, and so is a JPEG instead of a PNG, which would show the same and be larger.
    /// </summary>
    internal static Task save(Texture texture, byte[] received, string path, ImageEncodeFormat format, bool clearsFolder, string source) =>
        World.current.loop.onWorker(() =>
        {
            try
            {
                var isJpeg = received.AsSpan().StartsWith(_jpeg);
                var content = format switch
                {
                    ImageEncodeFormat.JPEG => isJpeg ? received : texture.toJpeg(),
                    ImageEncodeFormat.PNG => isJpeg || received.AsSpan().StartsWith(_png) ? received : texture.toPng(),
                    _ => throw new ArgumentOutOfRangeException("encodeFormat"),
                };
                AtomicFile.write(path, content);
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
