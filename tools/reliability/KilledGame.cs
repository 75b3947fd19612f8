namespace Velmora.Tools.Reliability;

/// <summary>What a killed game leaves behind.</summary>
public static class KilledGame
{
    /// <summary>Copies the files of a running game as they are now, so that the next start finds nothing of what it still writes.</summary>
    public static void copyFiles(string folder, string copy)
    {
        foreach (var file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories)
            .Where(static file => !file.EndsWith("-shm") && !file.EndsWith(".lock")))
        {
            var target = Path.Combine(copy, Path.GetRelativePath(folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            try
            {
                File.Copy(file, target);
            }
            catch (FileNotFoundException) when (file.EndsWith(".new"))
            {
                // It has just taken the place of the file that it is the next content of.
            }
        }
    }

    /// <summary>
    /// Copies the files of a running game in the middle of a write. A file that is written in its place is torn then; of one that a new
    /// file replaces, the old content is there, and half of the new one beside it.
    /// </summary>
    /// <param name="write">Writes something, and ends when it is there.</param>
    public static async Task copyFilesDuring(string folder, string copy, Func<Task> write)
    {
        copyFiles(folder, copy);
        // Who holds a replaced file goes on seeing its old content.
        var held = Directory.GetFiles(folder).Where(static file => !Path.GetFileName(file).StartsWith("server.db"))
            .ToDictionary(static file => file,
                static file => new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete));
        await write();
        foreach (var (file, old) in held)
        {
            using (old)
            {
                var (target, written) = (Path.Combine(copy, Path.GetFileName(file)), File.Exists(file) ? File.ReadAllBytes(file) : []);
                var before = File.ReadAllBytes(target);
                if (written.AsSpan().SequenceEqual(before))
                    continue;
                var seen = new byte[old.Length];
                old.ReadExactly(seen);
                var isReplaced = seen.AsSpan().SequenceEqual(before);
                File.WriteAllBytes(isReplaced ? target + ".01234567.new" : target, written[..(written.Length / 2)]);
            }
        }
    }
}
