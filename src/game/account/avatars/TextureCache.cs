namespace Velmora.Game.Account.Avatars;

/// <summary>Keeps pictures as files in a folder, and nothing where there is no folder.</summary>
public sealed class TextureCache(Func<string?> getFolder) : ITextureCache
{
    public Texture? loadTexture(string name)
    {
        if (pathOf(name) is not { } path || !File.Exists(path))
            return null;
        var texture = Texture.decode(File.ReadAllBytes(path), name);
        // Out of the way, so that the picture is fetched again.
        if (texture == null)
            File.Delete(path);
        return texture;
    }

    public void storeTexture(string name, Texture texture)
    {
        if (pathOf(name) is { } path)
            AtomicFile.write(path, texture.toPng());
    }

    private string? pathOf(string name) => getFolder() is { } folder ? Path.Combine(folder, name) : null;
}
