using Velmora.Game.Economy.Store;

namespace Velmora.Game.Account.Social;

/// <summary>The gate to the player's Facebook account.</summary>
public interface IFacebookManager
{
    /// <summary>Calls back when the connection to Facebook is set up or has failed, never inside the call. The first login waits for it.</summary>
    void init(Action initCallback) => World.current.delays.add(0, true, initCallback);

    /// <summary>Without a connection to Facebook there is nobody to tell.</summary>
    void logPurchase(FacebookMessageProductData purchase)
    {
    }

    bool isLoggedIn();

    /// <summary>The player's id for this game, or an empty text while logged out.</summary>
    string getFacebookAppScopedUserID();
}
