using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Stars.Data;

/// <summary>Tells the server that the player has seen how the event stands, and has every box that it has named.</summary>
public sealed class OpenStarsEventCommand(string deviceId) : SerializableServerCommand<BaseResponse>(name, deviceId, countsOnce: true)
{
    public const string name = "openStarEvent";
}
