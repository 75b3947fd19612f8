using Velmora.Game.Account.Social;
using Velmora.Game.App.Session;

namespace Velmora.Game.Account.Avatars;

/// <summary>Gives the picture of a player: that of their Facebook profile if they have one, else the one they chose.</summary>
public static class AvatarFactory
{
    private static readonly Shared<Dictionary<string, Sprite>> _spriteCache = new(static () => []);

    private static readonly Shared<ITextureCache> _textureCache =
        new(static () =>
            new TextureCache(static () => World.current.options.cacheFolder is { } cache ? Path.Combine(cache, "avatars") : null));

    private static IFacebookGraph? graph => GameSession.findService<IFacebookGraph>();

    public static IAvatarProvider create(string? fbId, Sprite? sprite) => string.IsNullOrEmpty(fbId)
        ? new SimpleAvatarProvider(sprite)
        : new FacebookAvatarProvider(fbId, sprite, _spriteCache.value, _textureCache.value, graph);
}
