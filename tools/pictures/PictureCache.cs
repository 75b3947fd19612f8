using System.Security.Cryptography;
using Velmora.Engine;

namespace Velmora.Pictures;

/// <summary>Drawn pictures by the content of their source, shared by all working copies of one user.</summary>
internal sealed class PictureCache
{
    internal static readonly IReadOnlyList<int> scales = [1, 2];

    private static readonly TimeSpan lifetime = TimeSpan.FromDays(30);

    private readonly string _folder;

    private PictureCache(string folder) => _folder = folder;

    /// <summary>Opens the user's cache, or a private one below the output where there is none.</summary>
    internal static PictureCache open(string output, string? shared)
    {
        try
        {
            if (shared != null)
                return openIn(shared);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
        }
        return openIn(Path.Combine(output, ".cache"));
    }

    /// <summary>Where this system keeps what can be made again, apart from the game's saves; null for a user without a home.</summary>
    internal static string? findShared()
    {
        var (folder, below) = OperatingSystem.IsWindows() ? (Environment.SpecialFolder.LocalApplicationData, "")
            : (Environment.SpecialFolder.UserProfile, OperatingSystem.IsMacOS() ? "Library/Caches" : ".cache");
        var place = Path.Combine(Environment.GetFolderPath(folder, Environment.SpecialFolderOption.DoNotVerify), below);
        if (OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("XDG_CACHE_HOME") is { } chosen && Path.IsPathRooted(chosen))
            place = chosen;
        return Path.IsPathRooted(place) ? Path.Combine(place, "velmora-pictures") : null;
    }

    internal static PictureCache openIn(string folder) => new(Directory.CreateDirectory(folder).FullName);

    internal static string keyOf(byte[] content, string version = "")
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(System.Text.Encoding.UTF8.GetBytes(version));
        hash.AppendData(content);
        return Convert.ToHexStringLower(hash.GetHashAndReset().AsSpan(0, 16));
    }

    internal string fileOf(string key, int scale) => Path.Combine(_folder, key[..2], $"{key}@{scale}.png");

    /// <summary>What is known of a picture that was drawn before, or null.</summary>
    internal PictureInfo? find(string key)
    {
        try
        {
            return scales.All(x => File.Exists(fileOf(key, x))) ? PictureIndex.load(infoOf(key)).all.Single() : null;
        }
        catch (Exception e) when (e is IOException or InvalidDataException or InvalidOperationException)
        {
            return null;
        }
    }

    /// <summary>Stores a picture; its description comes last, so that what is found is whole.</summary>
    internal void add(string key, SvgDrawing drawing)
    {
        Directory.CreateDirectory(Path.Combine(_folder, key[..2]));
        foreach (var scale in scales)
            write(fileOf(key, scale), drawing.encode(scale));
        write(infoOf(key), PictureIndexFormat.write(new PictureIndex([drawing.describe()])));
    }

    /// <summary>Removes what was drawn long ago; whoever still needs it has it linked, or draws it again.</summary>
    internal void forgetOld()
    {
        var oldest = TimeProvider.System.GetUtcNow().UtcDateTime - lifetime;
        foreach (var file in new DirectoryInfo(_folder).EnumerateFiles("*", SearchOption.AllDirectories))
            if (file.LastWriteTimeUtc < oldest)
                file.Delete();
    }

    private string infoOf(string key) => Path.Combine(_folder, key[..2], key + ".info");

    private static void write(string file, byte[] bytes)
    {
        var unfinished = $"{file}.{Guid.NewGuid():N}";
        File.WriteAllBytes(unfinished, bytes);
        File.Move(unfinished, file, overwrite: true);
    }
}
