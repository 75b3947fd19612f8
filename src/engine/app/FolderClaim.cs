using System.Diagnostics;

namespace Velmora.Engine;

/// <summary>
/// Keeps a second copy of the game out of the player's folder, where the two would write over each other's progress and
/// keys. The system ends the claim with the process, however that ends.
/// </summary>
public sealed class FolderClaim : IDisposable
{
    private const string fileName = "running.lock";

    private FileStream? _file;

    private FolderClaim()
    {
    }

    /// <summary>Whether another copy has the folder.</summary>
    public bool isRefused { get; private init; }

    /// <summary>Claims a folder, before there is a game.</summary>
    /// <param name="folder">The player's data folder.</param>
    /// <param name="patience">How long the other copy may take to go: one that was just closed is still saving.</param>
    public static FolderClaim take(string folder, TimeSpan patience)
    {
        var path = Path.Combine(folder, fileName);
        var start = Stopwatch.GetTimestamp();
        while (true)
        {
            try
            {
                Directory.CreateDirectory(folder);
                return new FolderClaim { _file = new FileStream(path, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None) };
            }
            catch (IOException) when (File.Exists(path))
            {
                if (Stopwatch.GetElapsedTime(start) >= patience)
                    return new FolderClaim { isRefused = true };
                Thread.Sleep(50);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                // What is wrong with such a folder is told by those who want to save in it.
                return new FolderClaim();
            }
        }
    }

    /// <summary>Gives the folder up.</summary>
    public void Dispose() => _file?.Dispose();
}
