namespace Velmora.Game.Account.Avatars;

/// <summary>Pictures kept by name between two starts.</summary>
public interface ITextureCache
{
    Texture? loadTexture(string name);

    void storeTexture(string name, Texture texture);
}
