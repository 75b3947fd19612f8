namespace Velmora.Game.Account.Avatars;

/// <summary>The picture beside messages from the developers.</summary>
public sealed class DeveloperAvatarProvider : IDeveloperAvatarProvider
{
    private readonly Sprite? _avatar = Sprites.load("Textures/UI/UILibrary/Avatars/avatar_developer");

    public Sprite? getAvatar() => _avatar;
}
