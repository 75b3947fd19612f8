using Velmora.Game.Events.Framework;

namespace Velmora.Game.Events.Cup;

/// <summary>Ends a cup that is over for the player.</summary>
public sealed class ClaimDesignersCupEventRewardCommand(string deviceId) : EventClaimCommand(name, deviceId)
{
    public const string name = "claimDesignersCupEventReward";
}
