using Velmora.Game.App.Session;
using Velmora.Game.Economy;
using Velmora.Game.Tracking;

namespace Velmora.Game.Match3.Boosters;

/// <summary>Sells the packs of moves for the crystals of the player's wallet.</summary>
public sealed class EndGameBoostersManager : IEndGameBoostersManager
{
    public int getBoosterPrice(int failCounter) =>
        isSold(failCounter) ? PlayerEndGameBoosters.getPrice((EndGameBoosterTypes)failCounter) : 0;

    public bool canBuyBooster(int failCounter) => isSold(failCounter) && GameSession.Instance!.canWeBuy(
        CurrencySpentReason.BUY_ADD_MOVES, PlayerEndGameBoosters.getEventName((EndGameBoosterTypes)failCounter), CurrencyTypes.CRYSTALS,
        getBoosterPrice(failCounter));

    public int getBoosterMoves(int failCounter) =>
        isSold(failCounter) ? PlayerEndGameBoosters.getMovesToAdd((EndGameBoosterTypes)failCounter) : 0;

    private static bool isSold(int failCounter) => failCounter is >= 0 and < (int)EndGameBoosterTypes.COUNT;
}
