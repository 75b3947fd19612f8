namespace Velmora.Game.Account.Social;

/// <summary>Stands where players can't sign in with Apple: always signed out.</summary>
public sealed class UnavailableSignInWithApple : ISignInWithAppleManager
{
    public event Action? onSignInComplete { add { } remove { } }

    public event Action<string>? onSignInFailed;

    public event Action? onSignOutComplete { add { } remove { } }

    public event Action<string>? onSignOutFailed { add { } remove { } }

    public event Action<string>? onCredentialRevoked { add { } remove { } }

    public void signIn() => onSignInFailed?.Invoke("Sign in with Apple is not available here.");

    public void signOut()
    {
    }

    public bool isCurrentPlatformSupported() => false;

    public string getSignInWithAppleID() => "";

    public string getUserName() => "";

    public bool hasCredential() => false;
}
