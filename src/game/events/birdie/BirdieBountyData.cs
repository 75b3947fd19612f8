using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Events.Birdie;

/// <summary>What one reply says of the player's streak.</summary>
public sealed class BirdieBountyData(bool available, GetBirdieBountyCommand.Response.Data reply) : IEventExpiratonDataProvider
{
    public const int maxWinInARow = 5;

    /// <summary>Stands for no event.</summary>
    public static BirdieBountyData Empty { get; } = new(false, new());

    public int id => reply.id;

    public bool available { get; } = available;

    /// <summary>Seconds until the event ends.</summary>
    public int cooldown => reply.cooldown;

    public int winsCount => Math.Min(maxWinInARow, reply.winsCount);

    public int configVersion => reply.version;

    /// <summary>Seconds for which the bird still brings bonuses.</summary>
    public int rewardCooldown => reply.rewardCooldown;

    public bool claimed => reply.claimed;

    /// <summary>Whether the streak is complete and its reward has not begun.</summary>
    public bool isRewardWaiting => isInWinStreak() && !claimed;

    public bool isJoined() => id != -1;

    public bool isInWinStreak() => winsCount == maxWinInARow;

    public bool isRewardActive() => claimed && rewardCooldown > 0;

    public bool isBonusExpired() => claimed && rewardCooldown == 0;
}
