using System.Text;

namespace Velmora.Engine;

/// <summary>Writes files so that whatever is killed when, either the old or the new content is there, whole.</summary>
public static class AtomicFile
{
    /// <summary>Writes bytes to a neighbour first, then renames it over the file.</summary>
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
            File.Move(neighbour, path, true);
        }
        finally
        {
            File.Delete(neighbour);
        }
    }

    /// <summary>Writes text as UTF-8.</summary>
    public static void write(string path, string content, bool ownerOnly = false) =>
        write(path, Encoding.UTF8.GetBytes(content), ownerOnly);
}
