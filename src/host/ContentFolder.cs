namespace Velmora.Host;

/// <summary>Finds the game's own configurations and levels, beside the program or above it.</summary>
public static class ContentFolder
{
    public static string? find() =>
        AssetFolder.findAssets() is { } assets && Path.Combine(assets, "Data") is var data && Directory.Exists(data) ? data : null;

    /// <summary>Null where the pictures have not been built: games then get none for their shop.</summary>
    public static string? findPictures()
    {
        try
        {
            return AssetFolder.find().pictures;
        }
        catch (DirectoryNotFoundException)
        {
            return null;
        }
    }
}
