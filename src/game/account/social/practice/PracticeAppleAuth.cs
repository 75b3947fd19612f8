using Velmora.Game.Account.Social.Apple;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Localization;

namespace Velmora.Game.Account.Social.Practice;

/// <summary>Stands in for Sign in with Apple with a <see cref="PracticeAccount"/>, which nobody can revoke.</summary>
public sealed class PracticeAppleAuth : IAppleAuthManager
{
    public event Action<string>? credentialsRevoked { add { } remove { } }

    public bool isCurrentPlatformSupported => PracticeAccount.isOffered;

    public void getCredentialState(string userId, Action<CredentialState> onState, Action<string> onError) =>
        onState(userId.Length > 0 ? CredentialState.Authorized : CredentialState.NotFound);

    public void loginWithAppleId(Action<AppleCredential> onSuccess, Action<string> onError) => logIn(onSuccess, onError).forget();

    private static async Task logIn(Action<AppleCredential> onSuccess, Action<string> onError)
    {
        // A platform's own sheet lies over the game's loading screen; this one would lie under it.
        GameSession.Instance?.hideLoadingScreen();
        var account = await PracticeAccount.ask("apple");
        if (GameSession.Instance is not { } session)
            return;
        session.showLoadingScreen();
        if (account != null)
            onSuccess(new AppleCredential("practice." + account.id, account.name));
        else
            onError(session.serviceLocator.getService<ILocalizationManager>().translate("signInCancelled"));
    }
}
