namespace Velmora.Tools.Reliability;

/// <summary>What a killed game leaves behind.</summary>
public static class KilledGame
{
    /// <summary>Copies the files of a running game as they are now, so that the next start finds nothing of what it still writes.</summary>
    public static void copyFiles(string folder, string copy)
    {
        foreach (var file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Where(static file => !file.EndsWith("-shm") && !file.EndsWith(".lock")))
        {
            var target = Path.Combine(copy, Path.GetRelativePath(folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.Copy(file, target);
        }
    }
}
