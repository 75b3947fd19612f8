using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Island;

/// <summary>Takes a tester out of the quest.</summary>
public sealed class ResetIslandQuestEventCommand(string deviceId) : SerializableServerCommand<BaseResponse>(name, deviceId)
{
    public const string name = "resetIslandQuestEvent";
}
