using Velmora.Game.Account.Social;

namespace Velmora.Game.Account.Avatars;

/// <summary>A picture that is there already.</summary>
public sealed class SimpleAvatarProvider(Sprite? sprite) : IAvatarProvider
{
    public void getAvatar(Action<Sprite> callback) => callback(sprite!);
}
