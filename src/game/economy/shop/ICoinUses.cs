namespace Velmora.Game.Economy.Shop;

/// <summary>Says whether coins can still buy anything.</summary>
public interface ICoinUses
{
    bool isAnyLeft { get; }
}
