namespace Velmora.Game.Account.Avatars;

/// <summary>The pictures that a player can choose from.</summary>
public interface IIndexAvatarProvider
{
    int Length { get; }

    /// <summary>Null for a number that has no picture.</summary>
    Sprite? getAvatar(int id);
}
