namespace Velmora.Game.Account.Social.Facebook;

/// <summary>Unlocks the Facebook login on the player's second day, and offers it during their first week.</summary>
public interface IFacebookLoginFlowController
{
    event Action<bool> onLoginLockStatusChanged;

    bool isLoginUnlocked();
}
