namespace Velmora.Game.Account.Progress;

/// <summary>Whether the player has accepted the terms.</summary>
public sealed class TermsAndConditionsData
{
    public bool accepted;
}
