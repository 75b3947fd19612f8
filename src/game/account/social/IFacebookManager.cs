using Velmora.Game.Economy.Store;

namespace Velmora.Game.Account.Social;

/// <summary>The gate to the player's Facebook account.</summary>
public interface IFacebookManager
{
    /// <summary>Whether players can log in here at all; where not, nothing offers it.</summary>
    bool isAvailable { get; }

    bool initializationCompleted { get; set; }

    /// <summary>Calls back when the connection to Facebook is set up or has failed. The first login waits for it.</summary>
    void init(Action initCallback);

    bool isLoggedIn();

    /// <summary>Calls back however it has ended, with the text of an error or null.</summary>
    void login(Action<string?> callback);

    void logout();

    /// <summary>The player's id for this game, or an empty text while logged out. It opens their account.</summary>
    string getFacebookAppScopedUserID();

    void logPurchase(FacebookMessageProductData purchaseData);

    /// <summary>Answers with the player's profile: "first_name", "last_name" and more.</summary>
    void getFacebookUserName(Action<Dictionary<string, object>> rawResult);
}
