using Velmora.Game.Net.Screens;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Content;

/// <summary>Fetches files of the delivery network, which can also be a folder on this machine.</summary>
public static class ContentDownload
{
    private const long MAX_BYTES = 256 << 20;

    /// <summary>The file at an address; failures of any kind come back in the reply.</summary>
    public static async Task<WebReply> get(string address, WebProgress? progress = null)
    {
        if (address.Length == 0)
            return failed("there is no address");
        if (address.StartsWith("https://", StringComparison.Ordinal) || address.StartsWith("http://", StringComparison.Ordinal))
        {
            var reply = await Web.get(address, progress: progress);
            return reply.body.LongLength > MAX_BYTES ? failed("the file is too large") : reply;
        }
        var folder = EnvironmentLinks.CDN;
        return folder.Length > 0 && isBelow(folder, address) ? await read(address) : failed("Malformed URL");
    }

    /// <summary>A file that ships with the game or has been downloaded before.</summary>
    public static Task<WebReply> read(string path) => World.current.loop.onWorker(() =>
    {
        try
        {
            var file = new FileInfo(path);
            if (!file.Exists)
                return new WebReply(404, null, [], "HTTP/1.1 404 Not Found");
            return file.Length > MAX_BYTES ? failed("the file is too large") : new WebReply(200, null, File.ReadAllBytes(path), null);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return failed(error.Message);
        }
    });

    private static bool isBelow(string folder, string path) =>
        Path.GetFullPath(path).StartsWith(Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)) + Path.DirectorySeparatorChar,
            StringComparison.Ordinal);

    private static WebReply failed(string error) => new(0, null, [], error);
}
