using Velmora.Game.Net.Transport;

namespace Velmora.Spare.Economy;

/// <summary>Asks whether there is an offer of the week. No screen shows one yet.</summary>
public sealed class GetWeeklyOfferCommand(string deviceId) : SerializableServerCommand<GetWeeklyOfferCommand.Response>(name, deviceId)
{
    public const string name = "getWeeklyOffer";

    public sealed class Response : BaseResponse
    {
        public Data? data;
    }

    public sealed class Data
    {
        public bool available;
        public int expirationTime;
    }
}
