using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Economy;
using Velmora.Game.Tracking;

namespace Velmora.Game.Match3.Boosters;

/// <summary>Sells the packs of moves for the crystals of the player's wallet.</summary>
public sealed class EndGameBoostersManager : IEndGameBoostersManager
{
    public int getBoosterPrice(int failCounter) =>
        isSold(failCounter) ? PlayerEndGameBoosters.getPrice((EndGameBoosterTypes)failCounter) : 0;

    public bool canBuyBooster(int failCounter)
    {
        var isPaid = false;
        if (isSold(failCounter))
            GameSession.service<IPlayerPersistenceManager>().saveTogetherSoon(() => isPaid = pay(failCounter));
        return isPaid;
    }

    public int getBoosterMoves(int failCounter) =>
        isSold(failCounter) ? PlayerEndGameBoosters.getMovesToAdd((EndGameBoosterTypes)failCounter) : 0;

    private bool pay(int failCounter)
    {
        var price = getBoosterPrice(failCounter);
        if (!GameSession.Instance!.canWeBuy(CurrencySpentReason.BUY_ADD_MOVES,
            PlayerEndGameBoosters.getEventName((EndGameBoosterTypes)failCounter), CurrencyTypes.CRYSTALS, price))
            return false;
        GameSession.service<IPlayerPersistenceManager>().player.stake.addMoves(price);
        return true;
    }

    private static bool isSold(int failCounter) => failCounter is >= 0 and < (int)EndGameBoosterTypes.COUNT;
}
