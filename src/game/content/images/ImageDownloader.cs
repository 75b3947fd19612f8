namespace Velmora.Game.Content.Images;

/// <inheritdoc cref="IImageDownloader"/>
public sealed class ImageDownloader : IImageDownloader
{
    private const string SOURCE = nameof(ImageDownloader);

    private readonly Dictionary<string, Task> _saving = [];

    public async Task<Texture?> downloadImageAsync(
        string url, string localPathToFolder, string fileName, ImageEncodeFormat encodeFormat, bool clearPath)
    {
        var path = pathOf(localPathToFolder, fileName);
        url = url.Replace('\\', '/');
        Log.info($"[{SOURCE}] start loading image : {url}");
        if ((ShippedFiles.find(url) ?? path) is { } file && await ImageFile.load(file, SOURCE) is { } cached)
        {
            Log.info($"[{SOURCE}] image {url} loaded from cache");
            return cached;
        }
        var reply = await ContentDownload.get(url);
        var texture = reply.error == null ? await ImageFile.decode(reply.body) : null;
        if (texture == null)
        {
            Log.error($"[{SOURCE}] image {url} loading error : {reply.error ?? "it is no picture"}");
            return null;
        }
        if (path != null)
            await save(texture, reply.body, path, encodeFormat, clearPath);
        Log.info($"[{SOURCE}] image {url} loading complete");
        return texture;
    }

    /// <summary>One save at a time for each folder: those that clear it would delete each other's picture.</summary>
    private async Task save(Texture texture, byte[] received, string path, ImageEncodeFormat encodeFormat, bool clearPath)
    {
        var folder = Path.GetDirectoryName(path)!;
        while (_saving.TryGetValue(folder, out var other))
            await Task.WhenAny(other);
        var saving = ImageFile.save(texture, received, path, encodeFormat, clearPath, SOURCE);
        _saving[folder] = saving;
        try
        {
            await saving;
        }
        finally
        {
            _saving.Remove(folder);
        }
    }

    /// <summary>The file of a picture; null where nothing is kept or the name is none, since names come from configurations.</summary>
    private static string? pathOf(string localPathToFolder, string fileName) =>
        World.current.options.cacheFolder is { } root && fileName.Length > 0 && fileName == Path.GetFileName(fileName)
        && fileName.Trim('.').Length > 0
            ? Path.Combine(root, localPathToFolder, fileName)
            : null;
}
