namespace Velmora.Game.Account.Avatars;

/// <summary>The picture of a sender who is no player.</summary>
public interface IDeveloperAvatarProvider
{
    Sprite? getAvatar();
}
