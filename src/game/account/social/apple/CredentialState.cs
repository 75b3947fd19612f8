namespace Velmora.Game.Account.Social.Apple;

/// <summary>Whether an id still belongs to the player.</summary>
public enum CredentialState
{
    Revoked = 0,
    Authorized = 1,
    NotFound = 2,
    Transferred = 3,
}
