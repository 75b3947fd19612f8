using Velmora.Game.Events.Framework;

namespace Velmora.Game.Events.Rush;

/// <summary>Closes a race that is over for the player.</summary>
public sealed class ClaimStarRushEventCommand(string deviceId) : EventClaimCommand(name, deviceId)
{
    public const string name = "claimStarRushEvent";
}
