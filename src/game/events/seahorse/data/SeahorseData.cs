using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Events.Seahorse.Data;

/// <summary>What one reply says of the player's race.</summary>
public sealed class SeahorseData(bool available, GetSeahorseEventCommand.Response.Data reply) : IEventExpiratonDataProvider
{
    public const int PRIZES_COUNT = 3;

    /// <summary>Stands for no race.</summary>
    public static SeahorseData Empty { get; } = new(false, new() { leaderboard = [] });

    /// <summary>Each race has its own.</summary>
    public int id => reply.id;

    /// <summary>Whole seconds until the race ends.</summary>
    public int cooldown => (int)Math.Clamp(reply.cooldown, int.MinValue, int.MaxValue);

    /// <summary>What the player has won, or 0.</summary>
    public int rewardToApply => reply.rewardToApply;

    /// <summary>1 to 3, or 0 for none.</summary>
    public int receivedRewardPlace => reply.receivedRewardPlace;

    /// <summary>In the order of the lanes.</summary>
    public IReadOnlyList<GetSeahorseEventCommand.LeaderboardItem>? leaderboard => reply.leaderboard;

    public bool available { get; } = available;

    /// <summary>The score at the flag.</summary>
    public int maxScore => reply.maxScore;

    /// <summary>The prizes, that of the first place first.</summary>
    public IReadOnlyList<int> rewards { get; } = reply.topPositions.ConvertAll(static prize => prize.rewardID);

    public bool finished => reply.finished;

    public bool claimed => reply.completed;

    public bool hasReward() => rewardToApply > 0;

    public bool isEventExpired() => cooldown < 1;

    public bool isJoined() => available;
}
