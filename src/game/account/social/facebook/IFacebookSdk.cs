namespace Velmora.Game.Account.Social.Facebook;

/// <summary>What the game asks of Facebook's own software.</summary>
public interface IFacebookSdk
{
    bool isAvailable { get; }

    bool isInitialized { get; }

    /// <summary>Who is logged in, or null.</summary>
    string? userId { get; }

    /// <param name="onComplete">Always called, and never inside this call.</param>
    /// <param name="onGameShown">Told false while a screen of Facebook's hides the game.</param>
    void init(Action onComplete, Action<bool> onGameShown);

    void activateApp();

    /// <summary>Calls back however it has ended, with the text of an error or null.</summary>
    void logInWithReadPermissions(IReadOnlyList<string> permissions, Action<string?> callback);

    void logOut();

    void get(string query, Action<Dictionary<string, object>> answer);

    void logPurchase(float amount, string? currency, Dictionary<string, object?> parameters);
}
