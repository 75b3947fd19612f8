namespace Velmora.Game.Account.Progress;

/// <summary>On which day the player was last made an offer.</summary>
public sealed class OffersData
{
    public int fcd = -1;
}
