using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Events.Cup;

/// <summary>What one reply says of the player's cup.</summary>
public sealed class DesignersCupData(bool available, GetDesignersCupEventCommand.Response.Data reply)
{
    /// <summary>Stands for no cup.</summary>
    public static DesignersCupData Empty { get; } = new(false, new() { id = -1, completed = true });

    public int id => reply.id;

    public bool available { get; } = available;

    /// <summary>Seconds until the cup ends.</summary>
    public int cooldown => EventExpirationDataProvider.clamp(reply.cooldown);

    public int cups => reply.cups;

    public bool completed => reply.completed;

    public IReadOnlyList<GetDesignersCupEventCommand.LeaderboardItem> leaderboard => reply.leaderboard;

    public IReadOnlyList<GetDesignersCupEventCommand.Reward> rewards => reply.topPositions;

    public GetDesignersCupEventCommand.RewardToApply rewardToApply => reply.rewardToApply;

    public int rewardId => rewardToApply.rewardId;

    public bool hasReward => rewardId > 0;

    public bool eventIsOver => cooldown < 1;

    public bool hasLeaderboard => leaderboard.Count > 0;

    public bool isJoined() => available;

    /// <summary>0 for a place that wins nothing.</summary>
    public int getRewardForPosition(int place) => rewards.FirstOrDefault(range => range.from <= place && place <= range.to)?.rewardId ?? 0;
}
