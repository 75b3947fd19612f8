using System.Security.Cryptography;
using System.Text;

namespace Velmora.Game.Content.Packages;

/// <summary>The downloaded packages: one folder for each name, one file for each version, named by its address.</summary>
public sealed class PackageCache(string? folder)
{
    private const string EXTENSION = ".package";

    // Files are told apart by their paths, and a game can be started with saves in "out/trial".
    private readonly string? _folder = folder == null ? null : Path.GetFullPath(folder);

    /// <summary>The version key of an address: a hash of its text.</summary>
    public static string keyOf(string address) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(address)).AsSpan(0, 16));

    /// <summary>The file of a version, null when it is not here.</summary>
    public string? find(string key) =>
        Directory.Exists(_folder) ? Directory.EnumerateFiles(_folder, key + EXTENSION, SearchOption.AllDirectories).FirstOrDefault() : null;

    /// <summary>The files of all versions of a package, the newest first.</summary>
    public IReadOnlyList<string> getVersions(string name) => folderOf(name) is { } path && Directory.Exists(path)
        ? [.. new DirectoryInfo(path).GetFiles("*" + EXTENSION)
            .OrderByDescending(file => file.LastWriteTimeUtc).Select(file => file.FullName)]
        : [];

    public async Task store(string name, string key, byte[] content)
    {
        if (folderOf(name) is not { } path)
            return;
        try
        {
            await World.current.loop.onWorker(() => AtomicFile.write(Path.Combine(path, key + EXTENSION), content));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.error($"[PackageCache] can't store {name} : {error.Message}");
        }
    }

    /// <summary>Deletes all versions of a package but one.</summary>
    public void keepOnly(string name, string? keptFile)
    {
        foreach (var file in getVersions(name))
            if (file != keptFile)
                delete(file);
    }

    /// <summary>Deletes copies of what the game brings: an older version of it kept one of each room that was entered.</summary>
    /// <param name="shipped">The names of what it brings, and where that lies.</param>
    public void deleteCopies(IEnumerable<(string name, string file)> shipped)
    {
        foreach (var (name, file) in shipped)
            if (getVersions(name).Count > 0 && isWhole(file))
                keepOnly(name, null);
    }

    public void delete(string file)
    {
        try
        {
            File.Delete(file);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.error($"[PackageCache] can't delete {file} : {error.Message}");
        }
    }

    private static bool isWhole(string file)
    {
        try
        {
            ContentPackageFormat.read(file);
            return true;
        }
        catch (InvalidDataException)
        {
            return false;
        }
    }

    private string? folderOf(string name) => _folder == null ? null : Path.Combine(_folder, name.Replace('/', '+'));
}
