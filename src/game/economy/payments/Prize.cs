using Velmora.Game.Core.Json;
using Velmora.Game.Economy.Rewards;

namespace Velmora.Game.Economy.Payments;

/// <summary>A reward of the configuration, and what it is given for.</summary>
[KeepsUnknown]
public sealed record Prize(int rewardId, RewardTypes source)
{
    /// <summary>The part of the reward that is due, null for all of it.</summary>
    [OmitNull] public float? share { get; init; }

    /// <summary>
    /// What has earned it. A promise makes a name of that, which tells it from equal ones and is the same on all of the player's devices. Null
    /// for what an older version has promised.
    /// </summary>
    [OmitNull] public string? debt { get; init; }
}
