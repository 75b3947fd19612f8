namespace Velmora.Tools.Reliability;

/// <summary>The ways in which a player is paid.</summary>
public enum Payment
{
    Pack,
    PiggyBank,
    Claim,
}
