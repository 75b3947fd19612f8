using Velmora.Game.Account.Progress;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Stars.Data;

/// <summary>Moves a tester on to a new leaderboard with new boxes.</summary>
public sealed class NextStarsSubEventCommand(string deviceId, StarsEventType type) : SerializableServerCommand<BaseResponse>(name, deviceId)
{
    public const string name = "nextStarSubEvent";

    public readonly StarsEventType type = type;
}
