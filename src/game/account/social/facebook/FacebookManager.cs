/*
 * Puts the game's calls to the Facebook SDK behind one manager: start-up, login, profile and
 * purchase logging. It keeps no login state of its own; isLoggedIn() asks the SDK for the user id
 * each time, so the answer is current inside the login callback too. init() calls back after a
 * failed start as well as after a good one.
 */
using Velmora.Game.Economy.Store;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Account.Social.Facebook;

/// <inheritdoc cref="IFacebookManager"/>
public sealed class FacebookManager(IFacebookSdk sdk) : IFacebookManager
{
    private const string PERMISSION = "public_profile";

    public bool isAvailable => sdk.isAvailable;

    public bool initializationCompleted { get; set; }

    public void init(Action initCallback)
    {
        // An SDK that is already up calls back inside this very call, so callers must not count on
        // a delay.
        if (sdk.isInitialized)
        {
            sdk.activateApp();
            initCallback();
            return;
        }
        // The second callback holds the game's clock at time scale 0 while a Facebook screen hides
        // the game.
        sdk.init(() =>
        {
            if (sdk.isInitialized)
                sdk.activateApp();
            Log.info(sdk.isInitialized ? "Initialize the Facebook SDK" : "Failed to Initialize the Facebook SDK");
            // Set after a failure too: it says that the attempt has ended, not that the SDK works.
            initializationCompleted = true;
            initCallback();
        }, static isGameShown => World.current.clock.timeScale = isGameShown ? 1 : 0);
    }

    public bool isLoggedIn() => sdk.userId != null;

    public void login(Action<string?> callback) => sdk.logInWithReadPermissions([PERMISSION], error =>
    {
        Log.info(isLoggedIn() ? $"{SecretMask.HIDDEN} has granted {PERMISSION}" : "User cancelled login");
        callback(error);
    });

    public void logout() => sdk.logOut();

    public string getFacebookAppScopedUserID()
    {
        var id = sdk.userId ?? "";
        // The log is told to hide the id before any caller receives it.
        World.current.log.hide(id);
        return id;
    }

    public void logPurchase(FacebookMessageProductData purchaseData) => sdk.logPurchase(purchaseData.price, purchaseData.isoCode, new()
    {
        ["playerID"] = purchaseData.playerId,
        ["transactionID"] = purchaseData.transactionId,
        ["localizedTitle"] = purchaseData.localizedTitle,
        ["localizedDescription"] = purchaseData.localizedDescription,
        ["storeSpecificId"] = purchaseData.storeSpecificId,
        ["definitionId"] = purchaseData.definitionId,
        ["count"] = purchaseData.count,
        ["env"] = "LIVE",
    });

    public void getFacebookUserName(Action<Dictionary<string, object>> rawResult) =>
        sdk.get("/me?fields=id,first_name,last_name,friends.limit(100).fields(first_name,last_name,id)", rawResult);
}
