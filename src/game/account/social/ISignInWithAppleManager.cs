namespace Velmora.Game.Account.Social;

/// <summary>The gate to the player's Apple account.</summary>
public interface ISignInWithAppleManager
{
    event Action onSignInComplete;

    event Action<string> onSignInFailed;

    event Action onSignOutComplete;

    event Action<string> onSignOutFailed;

    /// <summary>Also raised when the id is forgotten.</summary>
    event Action<string> onCredentialRevoked;

    void signIn();

    void signOut();

    bool isCurrentPlatformSupported();

    /// <summary>The player's id, or an empty text while signed out.</summary>
    string getSignInWithAppleID();

    string getUserName();

    bool hasCredential();

    /// <summary>Signs out on this device alone, for when the server knows of no link.</summary>
    void forgetCredential();
}
