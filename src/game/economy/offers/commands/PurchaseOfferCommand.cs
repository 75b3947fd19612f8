using Velmora.Game.Net.Transport;

namespace Velmora.Game.Economy.Offers.Commands;

/// <summary>Tells the server that an offer was bought, so that it goes on to larger ones.</summary>
public sealed class PurchaseOfferCommand(string deviceId, int comboId, int offerId, decimal amount, string? isoCurrencyCode)
    : SerializableServerCommand<BaseResponse>(name, deviceId, countsOnce: true)
{
    public const string name = "purchaseOffer";

    public readonly int comboId = comboId;
    public readonly int offerId = offerId;
    public readonly decimal amount = amount;
    public readonly string? isoCurrencyCode = isoCurrencyCode;
}
