using Velmora.Game.Events.Framework;

namespace Velmora.Game.Events.Seahorse.Data;

/// <summary>Ends a race that is over for the player.</summary>
public sealed class CompleteSeahorseEventCommand(string deviceId) : EventClaimCommand(name, deviceId)
{
    public const string name = "completeSeahorseEvent";
}
