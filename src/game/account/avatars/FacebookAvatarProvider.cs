using System.Numerics;
using Velmora.Game.Account.Social;

namespace Velmora.Game.Account.Avatars;

/// <summary>A player's Facebook picture: from memory, from disk or from Facebook, else the picture that stands in for it.</summary>
public sealed class FacebookAvatarProvider(
    string facebookId, Sprite? defaultSprite, Dictionary<string, Sprite> spriteCache, ITextureCache textureCache,
    IFacebookGraph? graph) : IAvatarProvider
{
    private const int SIZE = 128;

    /// <summary>The id comes from other players, and becomes a file name and a part of an address.</summary>
    private bool isIdSafe => facebookId.All(static letter => char.IsAsciiLetterOrDigit(letter) || letter is '_' or '-');

    public void getAvatar(Action<Sprite> callback)
    {
        if (!isIdSafe)
            callback(defaultSprite!);
        else if (spriteCache.TryGetValue(facebookId, out var known))
            callback(known);
        else if (textureCache.loadTexture(facebookId) is { } stored)
            callback(spriteCache[facebookId] = new Sprite(stored, pivot: Vector2.Zero));
        else if (!ask(callback))
            callback(defaultSprite!);
    }

    private bool ask(Action<Sprite> callback)
    {
        try
        {
            graph?.getPicture($"{facebookId}/picture?type=square&height={SIZE}&width={SIZE}",
                (picture, error) => callback(string.IsNullOrEmpty(error) && picture is { width: >= SIZE, height: >= SIZE }
                    ? keep(picture)
                    : defaultSprite!));
            return graph != null;
        }
        catch (Exception error)
        {
            Log.warning(error.Message);
            return false;
        }
    }

    private Sprite keep(Texture picture)
    {
        try
        {
            textureCache.storeTexture(facebookId, picture);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.warning($"[Avatars] A picture could not be stored: {error.Message}");
        }
        return spriteCache[facebookId] = new Sprite(picture, new Rect(0, 0, SIZE, SIZE), Vector2.Zero);
    }
}
