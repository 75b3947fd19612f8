using Newtonsoft.Json.Linq;
using Velmora.Game.Economy.Store;

namespace Velmora.Server.Offers;

/// <summary>Names the player's pair of offers of one kind.</summary>
public sealed class GetOffer : OfferCommand
{
    protected override CommandReply execute(CommandRequest request, OfferDesk desk) =>
        CommandReply.success(new JObject { ["comboId"] = desk.choose((OfferType)request.number("type")) });
}
