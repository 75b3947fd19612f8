namespace Velmora.Game.Economy.Purchases;

/// <summary>The same message in front of everything else, for bonus credits.</summary>
public sealed class NotEnoughMessageOnTopContext : NotEnoughMessageContext
{
    public new const string NAME = "notEnoughMessageOnTop";
}
