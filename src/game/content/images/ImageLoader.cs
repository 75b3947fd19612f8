using System.Security.Cryptography;
using System.Text;

namespace Velmora.Game.Content.Images;

/// <summary>Loads pictures on behalf of a component; once that is gone, nobody is told any more.</summary>
public sealed class ImageLoader(Component runner, Func<string> getCacheFolder, ImageEncodeFormat encodeFormat = ImageEncodeFormat.PNG)
    : IImageLoader
{
    private const string SOURCE = nameof(ImageLoader);

    public event Action<Texture> onComplete = delegate { };

    public event Action<string> onError = delegate { };

    public void load(string url) => loadNow(fixUrl(url)).forget();

    public bool isCached(string url) => File.Exists(getCachePathFor(fixUrl(url)));

    private async Task loadNow(string url)
    {
        Log.info($"[{SOURCE}] start loading image : {url}");
        var path = getCachePathFor(url);
        if (await ImageFile.load(path, SOURCE) is { } cached)
        {
            Log.info($"[{SOURCE}] image {url} loaded from cache");
            complete(cached);
            return;
        }
        var reply = await ContentDownload.get(url);
        var texture = reply.error == null ? await ImageFile.decode(reply.body) : null;
        if (texture == null)
        {
            var error = reply.error ?? "it is no picture";
            Log.info($"[{SOURCE}] image {url} loading error : {error}");
            if (exists(runner))
                onError(error);
            return;
        }
        if (path.Length > 0)
            await ImageFile.save(texture, reply.body, path, encodeFormat, clearsFolder: false, SOURCE);
        Log.info($"[{SOURCE}] image {url} loading complete");
        complete(texture);
    }

    private void complete(Texture texture)
    {
        if (exists(runner))
            onComplete(texture);
        else
            texture.Dispose();
    }

    private string getCachePathFor(string url) =>
        getCacheFolder() is { Length: > 0 } folder ? Path.Combine(folder, generateFileNameBy(url)) : "";

    private static string generateFileNameBy(string url) => Convert.ToHexString(MD5.HashData(Encoding.UTF8.GetBytes(url)));

    private static string fixUrl(string url) => url.Replace('\\', '/');
}
