using Velmora.Game.Account.Progress;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Stars.Data;

/// <summary>Takes a tester out of one variant: of the edition with that id, or with 0 of any.</summary>
public sealed class ClearStarsEventCommand(string deviceId, StarsEventType type, int id = 0)
    : SerializableServerCommand<BaseResponse>(name, deviceId)
{
    public const string name = "clearStarEvent";

    public readonly int id = id;
    public readonly StarsEventType type = type;
}
