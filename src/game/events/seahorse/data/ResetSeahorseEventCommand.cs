using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Seahorse.Data;

/// <summary>Takes a tester out of the races.</summary>
public sealed class ResetSeahorseEventCommand(string deviceId) : SerializableServerCommand<BaseResponse>(name, deviceId)
{
    public const string name = "resetSeahorseEvent";
}
