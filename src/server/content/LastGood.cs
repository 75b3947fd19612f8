namespace Velmora.Server.Content;

/// <summary>Beside the files that a host has put among its content: a copy of each as it was when nothing was wrong with it.</summary>
internal static class LastGood
{
    public static string pathOf(string path) =>
        Path.Combine(Path.GetDirectoryName(path)!, "lastGood", Path.GetFileName(path));

    /// <summary>Keeps what was found to be good. Says where it lies: in the file itself where no copy can be written.</summary>
    public static string keep(string path, byte[] content)
    {
        var copy = pathOf(path);
        try
        {
            if (!File.Exists(copy) || !content.AsSpan().SequenceEqual(File.ReadAllBytes(copy)))
                AtomicFile.write(copy, content);
            return copy;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.warning($"[{nameof(LastGood)}] {copy} can't be written: {error.Message}");
            return path;
        }
    }
}
