using Velmora.Game.App.Session;
using Velmora.Game.Net.Screens;
using Velmora.Game.Net.Transport;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Account.Social.Apple;

/// <summary>Feeds the buttons that sign in with Apple and out again. A loading screen covers each attempt.</summary>
public sealed class SignInWithAppleContext : DataContext
{
    public const string NAME = "signInWithApple";

    private readonly IConnectionChecker _connection;
    private bool _isBusy;

    public SignInWithAppleContext(ISignInWithAppleManager apple, IConnectionChecker connection)
    {
        _connection = connection;
        this["loginAvailable"] = apple.isCurrentPlatformSupported();
        this["signInWithAppleCommand"] = () => begin(apple.signIn);
        this["signOutOfAppleCommand"] = () => begin(apple.signOut);
        loggedIn = apple.isCurrentPlatformSupported() && apple.hasCredential();
        apple.onSignInComplete += onSignedIn;
        apple.onSignOutComplete += () => loggedIn &= !end();
        apple.onSignInFailed += onFailed;
        apple.onSignOutFailed += onFailed;
        apple.onCredentialRevoked += _ => loggedIn = false;
    }

    public bool loggedIn { get => getValue<bool>(); private set => setValue(value); }

    private static GameSession session => GameSession.Instance!;

    private void begin(Action attempt)
    {
        if (_isBusy)
            return;
        if (!_connection.hasConnection)
        {
            session.getPopupManager().showPopup<NoInternetConnectionPopup>();
            return;
        }
        _isBusy = true;
        session.showLoadingScreen();
        attempt();
    }

    /// <summary>False where no attempt of this context was running.</summary>
    private bool end()
    {
        if (!_isBusy)
            return false;
        _isBusy = false;
        session.hideLoadingScreen();
        return true;
    }

    /// <summary>Analytics don't get the id, which opens the account.</summary>
    private void onSignedIn()
    {
        if (!end())
            return;
        session.InvokeTrackingEvent(Tracking.Tracking.APPLE_LOGINED, SecretMask.HIDDEN);
        loggedIn = true;
    }

    private void onFailed(string error)
    {
        if (end())
            session.showErrorPopup(error, null);
    }
}
