namespace Velmora.Server.Content;

/// <summary>Files that games download by their path: packages and pictures of every environment.</summary>
public sealed class DeliveredFiles(params string?[] folders)
{
    private static readonly string[] _environments = ["dev", "stage", "live"];

    /// <summary>The whole name of the file at an address such as "dev/rooms/1.png"; null when there is none.</summary>
    public string? find(string address)
    {
        var parts = Uri.UnescapeDataString(address).Split('/', StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length < 2 || !_environments.Contains(parts[0])
            || parts.Any(part => part is "." or ".." || part.IndexOfAny(['\\', ':', '\0']) >= 0))
            return null;
        return folders.OfType<string>()
            .Select(folder => Path.Combine([folder, .. parts[1..]]))
            .FirstOrDefault(File.Exists);
    }
}
