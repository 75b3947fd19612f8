/*
 * Copies what the log needs out of a store product when it is constructed, adding the id of the
 * player at that moment.
 */
using Velmora.Game.App.Session;
using Velmora.Game.Economy.Store.Platform;

namespace Velmora.Game.Economy.Store;

/// <summary>A purchase as Facebook's log of purchases takes it.</summary>
public sealed class FacebookMessageProductData(StoreProduct product)
{
    public readonly int playerId = GameSession.getPlayerId();
    /// <summary>
    /// The cast to float keeps about seven significant digits; the amount is in the currency of
    /// isoCode.
    /// </summary>
    public readonly float price = (float)product.localizedPrice;
    public readonly string isoCode = product.isoCurrencyCode;
    public readonly string? transactionId = product.transactionId;
    public readonly string localizedDescription = product.localizedDescription;
    public readonly string localizedTitle = product.localizedTitle;
    public readonly string storeSpecificId = product.definition.storeSpecificId;
    public readonly int count = 1;
    public readonly string definitionId = product.definition.id;
}
