using static Velmora.Game.Net.Transport.ClientServerAPICodes;

namespace Velmora.Server.Offers;

/// <summary>Takes note that an offer was bought.</summary>
public sealed class PurchaseOffer : OfferCommand
{
    protected override CommandReply execute(CommandRequest request, OfferDesk desk) =>
        desk.notePurchase(request.number("comboId"), request.number("offerId"))
            ? CommandReply.success()
            : new CommandReply(StatusCode.INVALID_DATA);
}
