namespace Velmora.Engine;

/// <summary>Pictures of the game as it stands, with or without a window.</summary>
public static class Screenshot
{
    /// <summary>The whole screen.</summary>
    public static Texture take() => Drawing.current.takeScreenshot();

    /// <summary>The whole screen as it would look at another size.</summary>
    public static Texture take(int width, int height)
    {
        var (oldWidth, oldHeight) = (Screen.width, Screen.height);
        Screen.resize(width, height);
        try
        {
            return take();
        }
        finally
        {
            Screen.resize(oldWidth, oldHeight);
        }
    }

    /// <summary>Writes the screen, at a chosen size, as a PNG file.</summary>
    public static void save(string file, int width = 1440, int height = 1080)
    {
        using var picture = take(width, height);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        File.WriteAllBytes(file, picture.toPng());
    }
}
