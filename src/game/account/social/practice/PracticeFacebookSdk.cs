/*
 * Plays the SDK's part with an id kept in the stored settings, so a login outlasts a restart.
 * logIn() asks for the account and stores its id, userId reads it back, and logOut() deletes it.
 */
using Velmora.Game.Account.Social.Facebook;

namespace Velmora.Game.Account.Social.Practice;

/// <summary>
/// Stands in for Facebook with a <see cref="PracticeAccount"/>. It has no pictures and no friends, and tells nobody of purchases.
/// </summary>
public sealed class PracticeFacebookSdk : IFacebookSdk
{
    private const string ID_KEY = "PracticeFacebookId";

    private readonly StoredSettings _settings = World.current.settings;
    /// <summary>
    /// Kept in memory only: after a restart the stored id still counts as logged in, but get()
    /// answers with an empty first name.
    /// </summary>
    private string _name = "";

    public bool isAvailable => PracticeAccount.isOffered;

    public bool isInitialized { get; private set; }

    public string? userId => isAvailable && _settings.getText(ID_KEY) is { Length: > 0 } id ? id : null;

    /// <summary>
    /// The delay of 0 keeps onComplete out of this call, as the interface promises.
    /// </summary>
    public void init(Action onComplete, Action<bool> onGameShown) => World.current.delays.add(0, true, () =>
    {
        isInitialized = isAvailable;
        onComplete();
    });

    public void activateApp()
    {
    }

    public void logInWithReadPermissions(IReadOnlyList<string> permissions, Action<string?> callback) => logIn(callback).forget();

    public void logOut()
    {
        _settings.delete(ID_KEY);
        _settings.save();
    }

    public void get(string query, Action<Dictionary<string, object>> answer) => answer(new() { ["first_name"] = _name });

    public void logPurchase(float amount, string? currency, Dictionary<string, object?> parameters)
    {
    }

    private async Task logIn(Action<string?> callback)
    {
        if (await PracticeAccount.ask("facebook") is { } account)
        {
            _name = account.name;
            _settings.setText(ID_KEY, account.id);
            _settings.save();
        }
        // A closed sheet also ends with null; the caller has to look at userId.
        callback(null);
    }
}
