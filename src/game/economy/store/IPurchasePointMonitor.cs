using Velmora.Game.Match3.Boosters;

namespace Velmora.Game.Economy.Store;

/// <summary>Remembers from where the player went to the store.</summary>
public interface IPurchasePointMonitor
{
    void setState(PurchasePointType purchasePointType);

    void setPreGameBoosterPurchaseState(PreGameBoosterTypes type);

    void setInGameBoosterPurchaseState(InGameBoosterTypes type);

    /// <param name="failCounter">How often the moves of this level have run out before.</param>
    void setAdditionalMoveState(int failCounter);

    PurchasePointType getState();

    void resetState();
}
