using System.Security.Cryptography;
using System.Text;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Content.Images;

/// <summary>Loads pictures on behalf of a component; once that is gone, nobody is told any more.</summary>
public sealed class ImageLoader(Component runner, Func<string> getCacheFolder, ImageEncodeFormat encodeFormat = ImageEncodeFormat.PNG)
    : IImageLoader
{
    private const string SOURCE = nameof(ImageLoader);

    public event Action<Texture> onComplete = delegate { };

    public event Action<string> onError = delegate { };

    public void load(string url) => loadNow(fixUrl(url)).forget();

    /// <summary>Whether it needn't be fetched.</summary>
    public bool isCached(string url) => File.Exists(getPathOf(fixUrl(url)));

    /// <summary>Fetches a picture into the cache, for whoever loads it later.</summary>
    public async Task fetchAhead(string url)
    {
        url = fixUrl(url);
        Log.info($"[{SOURCE}] start loading image : {url}");
        var reply = await ContentDownload.get(url);
        if (reply.error != null || !ImageFile.isKept(reply.body, encodeFormat))
        {
            using var texture = await keep(url, reply);
            return;
        }
        // Most of them aren't looked at for days, so they are only read then.
        await ImageFile.save(() => reply.body, getCachePathFor(url), clearsFolder: false, SOURCE);
        Log.info($"[{SOURCE}] image {url} loading complete");
    }

    private async Task loadNow(string url)
    {
        Log.info($"[{SOURCE}] start loading image : {url}");
        if (await ImageFile.load(getPathOf(url), SOURCE) is { } cached)
        {
            Log.info($"[{SOURCE}] image {url} loaded from cache");
            complete(cached);
            return;
        }
        if (await keep(url, await ContentDownload.get(url)) is { } texture)
            complete(texture);
    }

    /// <summary>Saves what was received and returns its picture; without one, says why.</summary>
    private async Task<Texture?> keep(string url, WebReply reply)
    {
        var texture = reply.error == null ? await ImageFile.decode(reply.body) : null;
        if (texture == null)
        {
            var error = reply.error ?? "it is no picture";
            Log.info($"[{SOURCE}] image {url} loading error : {error}");
            if (exists(runner))
                onError(error);
            return null;
        }
        var path = getCachePathFor(url);
        if (path.Length > 0)
            await ImageFile.save(texture, reply.body, path, encodeFormat, clearsFolder: false, SOURCE);
        Log.info($"[{SOURCE}] image {url} loading complete");
        return texture;
    }

    private void complete(Texture texture)
    {
        if (exists(runner))
            onComplete(texture);
        else
            texture.Dispose();
    }

    private string getPathOf(string url) => ShippedFiles.find(url) ?? getCachePathFor(url);

    private string getCachePathFor(string url) =>
        getCacheFolder() is { Length: > 0 } folder ? Path.Combine(folder, generateFileNameBy(url)) : "";

    private static string generateFileNameBy(string url) => Convert.ToHexString(MD5.HashData(Encoding.UTF8.GetBytes(url)));

    private static string fixUrl(string url) => url.Replace('\\', '/');
}
