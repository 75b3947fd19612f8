using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Rush;

/// <summary>Takes a tester out of the race.</summary>
public sealed class ResetStarRushEventCommand(string deviceId) : SerializableServerCommand<BaseResponse>(name, deviceId)
{
    public const string name = "resetStarRushEvent";
}
