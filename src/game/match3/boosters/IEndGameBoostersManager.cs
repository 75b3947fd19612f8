namespace Velmora.Game.Match3.Boosters;

/// <summary>Sells the packs of moves. Each is named by how many were bought in the level before it.</summary>
public interface IEndGameBoostersManager
{
    /// <summary>In crystals; 0 when there are no more packs.</summary>
    int getBoosterPrice(int failCounter);

    /// <summary>Takes the crystals for the pack, and tells whether it is paid.</summary>
    bool canBuyBooster(int failCounter);

    int getBoosterMoves(int failCounter);
}
