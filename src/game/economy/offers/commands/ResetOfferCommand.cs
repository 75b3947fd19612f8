using Velmora.Game.Net.Transport;

namespace Velmora.Game.Economy.Offers.Commands;

/// <summary>For testers: lets the server forget which offers the player has bought.</summary>
public sealed class ResetOfferCommand(string deviceId) : SerializableServerCommand<BaseResponse>(name, deviceId)
{
    public const string name = "resetOffer";
}
