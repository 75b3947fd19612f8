namespace Velmora.Game.Account.Social;

/// <summary>The gate to the player's Facebook account.</summary>
public interface IFacebookManager
{
    bool isLoggedIn();

    /// <summary>The player's id for this game, or an empty text while logged out.</summary>
    string getFacebookAppScopedUserID();
}
