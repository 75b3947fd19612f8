namespace Velmora.Game.Account.Social;

/// <summary>Stands where there is no Facebook login: always logged out.</summary>
public sealed class UnavailableFacebookManager : IFacebookManager
{
    public bool isLoggedIn() => false;

    public string getFacebookAppScopedUserID() => "";
}
