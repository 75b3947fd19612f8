using Velmora.Game.Match3.Boosters;

namespace Velmora.Game.Economy.Store;

/// <inheritdoc cref="IPurchasePointMonitor"/>
public sealed class PurchasePointMonitor : IPurchasePointMonitor
{
    private PurchasePointType _state = PurchasePointType.GEMS_BAR;

    public void setState(PurchasePointType purchasePointType) => _state = purchasePointType;

    public void setPreGameBoosterPurchaseState(PreGameBoosterTypes type) => _state = type switch
    {
        PreGameBoosterTypes.ROCKET => PurchasePointType.PRE_LEVEL_ROCKET,
        PreGameBoosterTypes.BOMB => PurchasePointType.PRE_LEVEL_BOMB,
        PreGameBoosterTypes.TWO_GLIDERS => PurchasePointType.PRE_LEVEL_GLIDERS,
        PreGameBoosterTypes.RAINBOW => PurchasePointType.PRE_LEVEL_RAINBOW,
        _ => _state,
    };

    public void setInGameBoosterPurchaseState(InGameBoosterTypes type) => _state = type switch
    {
        InGameBoosterTypes.HAMMER => PurchasePointType.BUY_ERASER,
        InGameBoosterTypes.GLOVE => PurchasePointType.BUY_DICE,
        InGameBoosterTypes.TRAIN => PurchasePointType.BUY_H_HAMMER,
        InGameBoosterTypes.FIREWORKS => PurchasePointType.BUY_V_HAMMER,
        _ => _state,
    };

    public void setAdditionalMoveState(int failCounter)
    {
        if (failCounter is >= 0 and < (int)EndGameBoosterTypes.COUNT)
            _state = PurchasePointType.BUY_ADDITIONAL_MOVES_1 + failCounter;
    }

    public void setOmmOffersState() => _state = PurchasePointType.OMM_OFFER;

    public PurchasePointType getState() => _state;

    public void resetState() => _state = PurchasePointType.GEMS_BAR;
}
