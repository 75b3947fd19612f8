namespace Velmora.Game.Account.Social;

/// <summary>The picture of a player.</summary>
public interface IAvatarProvider
{
    /// <summary>Delivers the picture, at once or when it has been fetched.</summary>
    void getAvatar(Action<Sprite> callback);
}
