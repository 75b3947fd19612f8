using Velmora.Game.Economy.Store;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Economy.Offers.Commands;

/// <summary>Asks which pair of offers of a kind the player gets.</summary>
public sealed class GetOfferCommand(string deviceId, OfferType type) : SerializableServerCommand<GetOfferCommand.Response>(name, deviceId)
{
    public const string name = "getOffer";

    public readonly OfferType type = type;

    public sealed class Response : BaseResponse
    {
        public Data? data;
    }

    public sealed class Data
    {
        /// <summary>0 for none.</summary>
        public int comboId;
    }
}
