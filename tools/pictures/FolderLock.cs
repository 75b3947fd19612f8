namespace Velmora.Pictures;

/// <summary>Lets one build at a time write into a folder; the others wait.</summary>
internal static class FolderLock
{
    internal static IDisposable take(string folder)
    {
        var file = Path.Combine(folder, ".lock");
        while (true)
        {
            try
            {
                return new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException) when (File.Exists(file))
            {
                Thread.Sleep(50);
            }
        }
    }
}
