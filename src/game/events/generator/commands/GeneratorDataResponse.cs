using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Generator.Commands;

/// <summary>How the player's generator stands.</summary>
public sealed class GeneratorDataResponse : BaseResponse
{
    /// <summary>The place of its pack in the configuration, from 1.</summary>
    public int id;

    /// <summary>What the whole pack gives; each claim pays its share.</summary>
    public int rewardId;

    /// <summary>Seconds until it can be claimed.</summary>
    public int cooldown;

    public int rewardsLeft;
}
