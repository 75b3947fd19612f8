/*
 * Reports a purchase from two sources: the purchase record supplies product, receipt, price and
 * place, while the constructor supplies the purchase point and the level. The level numbers are
 * set at construction, but purchasePoint gets its value only in fill.
 */
using Velmora.Game.Core.Json;
using Velmora.Game.Economy.Store;
using Velmora.Game.Events;
using Velmora.Game.Tracking.State;

namespace Velmora.Game.Tracking.Events;

/// <summary>Something was bought for money.</summary>
public sealed class PurchaseEvent(int sessionId, PurchasePointType point, int levelId, int levelVersion)
    : FilledEvent<TrackingIAPData>(TrackingEventType.PURCHASE, sessionId)
{
    public int timestamp;
    public string? productId, transactionId, receipt, isoCurrencyCode;
    public float amount;
    public PurchasePointType purchasePoint;
    public int currentLevel = levelId;
    public int currentLevelVersion = levelVersion;
    /// <summary>
    /// Holds until fill puts the record's source here.
    /// </summary>
    public TrackingIAPData.Source place = TrackingIAPData.Source.RoomScene;
    /// <summary>
    /// Taken over by reference, like additionalData, so the event shares these objects with the
    /// record.
    /// </summary>
    [OmitNull] public List<GameEventType>? activeEvents;
    [OmitNull] public PurchaseEventAdditionalData? additionalData;

    protected override void fill(TrackingIAPData data)
    {
        (timestamp, productId, transactionId, receipt) = (data.timestamp, data.productId, data.transactionId, data.receipt);
        (isoCurrencyCode, amount, purchasePoint, place) = (data.isoCurrencyCode, data.amount, point, data.source);
        (activeEvents, additionalData) = (data.activeEvents, data.additionalData);
    }
}
