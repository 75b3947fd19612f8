using Velmora.Game.Core.Json;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Island;

/// <summary>Tells the server that the player has seen the end of a quest. The reply names what it hands over.</summary>
public sealed class CompleteIslandQuestEventCommand(string deviceId)
    : SerializableServerCommand<CompleteIslandQuestEventCommand.Response>(name, deviceId, countsOnce: true)
{
    public const string name = "completeIslandQuestEvent";

    public sealed class Response : BaseResponse
    {
        [OmitNull] public GetIslandQuestEventCommand.RewardToApply data = new();
    }
}
