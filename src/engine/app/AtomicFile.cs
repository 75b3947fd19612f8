using System.Text;

namespace Velmora.Engine;

/// <summary>Writes files so that whatever is killed when, either the old or the new content is there, whole.</summary>
public static class AtomicFile
{
    // A virus scanner, an index or a backup holds a file for a moment. Nobody should see the picture stand still for that, though.
    // In tries and the milliseconds between them, since a machine that stops for a moment has waited for nobody.
    private static readonly (int tries, int pause) patience = (20, 50);
    private static readonly (int tries, int pause) patienceOfFrames = (6, 5);

    /// <summary>
    /// Writes bytes to a neighbour first, then renames it over the file. Where another program holds that, it is tried again for
    /// about a second; between two frames only for a moment.
    /// </summary>
    public static void write(string path, ReadOnlySpan<byte> content, bool ownerOnly = false)
    {
        var folder = Path.GetDirectoryName(Path.GetFullPath(path))!;
        Directory.CreateDirectory(folder);
        var neighbour = path + "." + Guid.NewGuid().ToString("N")[..8] + ".new";
        try
        {
            var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
            if (ownerOnly && !OperatingSystem.IsWindows())
                options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
            using (var file = new FileStream(neighbour, options))
            {
                file.Write(content);
                file.Flush(World.currentOrNull?.options.isThrownAway != true);
            }
            var isBetweenFrames = World.currentOrNull is { isMainThread: true, isPaused: false, isQuitRequested: false };
            insist(() => File.Move(neighbour, path, true), isBetweenFrames ? patienceOfFrames : patience);
        }
        catch
        {
            clear(neighbour);
            throw;
        }
    }

    /// <summary>Writes text as UTF-8.</summary>
    public static void write(string path, string content, bool ownerOnly = false) =>
        write(path, Encoding.UTF8.GetBytes(content), ownerOnly);

    /// <summary>Reads what must not count as lost because another program holds it for a moment.</summary>
    public static byte[] read(string path)
    {
        byte[] content = [];
        insist(() => content = File.ReadAllBytes(path), patience);
        return content;
    }

    /// <summary>Reads a text that must not count as lost because another program holds it for a moment.</summary>
    public static string readText(string path)
    {
        var content = "";
        insist(() => content = File.ReadAllText(path), patience);
        return content;
    }

    // Whoever holds it must not hide why the writing failed.
    private static void clear(string neighbour)
    {
        try
        {
            File.Delete(neighbour);
        }
        catch (Exception e) when (isBusy(e))
        {
            Log.warning($"{neighbour} stays behind: {e.Message}");
        }
    }

    private static void insist(Action action, (int tries, int pause) patience)
    {
        for (var left = patience.tries; ; left--)
            try
            {
                action();
                return;
            }
            catch (Exception e) when (isBusy(e) && left > 0)
            {
                Thread.Sleep(patience.pause);
            }
    }

    // Windows says "denied" as well when somebody else has the file open.
    private static bool isBusy(Exception error) =>
        error is UnauthorizedAccessException or IOException and not (FileNotFoundException or DirectoryNotFoundException);
}
