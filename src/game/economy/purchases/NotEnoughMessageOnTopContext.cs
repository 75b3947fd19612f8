namespace Velmora.Game.Economy.Purchases;

/// <summary>A message that floats up in front of everything else, and says what a thing would have cost in bonus credits.</summary>
public sealed class NotEnoughMessageOnTopContext : NotEnoughMessageContext
{
    public new const string NAME = "notEnoughMessageOnTop";
}
