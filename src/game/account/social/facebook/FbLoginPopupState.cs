namespace Velmora.Game.Account.Social.Facebook;

/// <summary>Which layer of the login's offer is shown.</summary>
public enum FbLoginPopupState
{
    Connect = 0,
    Connected = 1,
}
