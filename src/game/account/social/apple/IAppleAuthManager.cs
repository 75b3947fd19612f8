namespace Velmora.Game.Account.Social.Apple;

/// <summary>What the game asks of the platform's Sign in with Apple. All answers come on the main loop.</summary>
public interface IAppleAuthManager
{
    /// <summary>Raised with a message when the player withdraws the game's right to their account.</summary>
    event Action<string> credentialsRevoked;

    bool isCurrentPlatformSupported { get; }

    void getCredentialState(string userId, Action<CredentialState> onState, Action<string> onError);

    /// <summary>Asks for the player's name too, and not for their address.</summary>
    void loginWithAppleId(Action<AppleCredential> onSuccess, Action<string> onError);
}
