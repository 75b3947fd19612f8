/*
 * Holds one purchase at a time: set overwrites the fields together, so nothing of the previous
 * purchase remains.
 */
using Velmora.Game.Economy.Store;
using Velmora.Game.Events;

namespace Velmora.Game.Tracking.State;

/// <summary>The last purchase for money.</summary>
public sealed class TrackingIAPData : ITrackingData
{
    public int timestamp;
    public string? productId;
    public string? transactionId;
    public string? receipt;
    public string? isoCurrencyCode;
    public float amount;
    /// <summary>
    /// The enum has no member for 0, so an explicit start value keeps the field valid before the
    /// first purchase.
    /// </summary>
    public Source source = Source.RoomScene;
    public PurchaseEventAdditionalData? additionalData;
    public List<GameEventType>? activeEvents;

    /// <summary>Whether it was made during a level.</summary>
    public enum Source
    {
        GameScene = 1,
        RoomScene = 2,
    }

    /// <summary>
    /// The running events are copied, so later changes to the caller's list do not reach the
    /// record; null stays null. The price is narrowed to float and may lose precision.
    /// </summary>
    public void set(ProductData product, Source place, PurchaseEventAdditionalData? level, List<GameEventType>? runningEvents)
    {
        (productId, timestamp, transactionId, receipt) =
            (product.productId, product.transactionTimestamp, product.transactionId, product.receipt);
        (isoCurrencyCode, amount) = (product.isoCurrencyCode, (float)product.amount);
        (source, additionalData, activeEvents) = (place, level, runningEvents?.ToList());
    }
}
