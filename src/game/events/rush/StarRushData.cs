namespace Velmora.Game.Events.Rush;

/// <summary>What one reply says of the player's race.</summary>
public sealed record StarRushData
{
    /// <summary>Stands for no race.</summary>
    public static StarRushData Empty { get; } = new() { maxStars = 1 };

    public int id { get; init; }

    public bool available { get; init; }

    /// <summary>Seconds until the race ends.</summary>
    public int cooldown { get; init; }

    public bool joined { get; init; }

    /// <summary>The first place first.</summary>
    public IReadOnlyList<GetStarRushEventCommand.LeaderboardItem> leaderboard { get; init; } = [];

    /// <summary>Whether it has been claimed.</summary>
    public bool complete { get; init; }

    /// <summary>Whether it is over for the player, won or lost.</summary>
    public bool finished { get; init; }

    /// <summary>What the player has won, or 0.</summary>
    public int rewardIdToApply { get; init; }

    /// <summary>What the first place wins.</summary>
    public int rewardId { get; init; }

    public int currentStars { get; init; }

    public int maxStars { get; init; }

    public bool isJoined() => joined;

    public bool hasLeaderboard() => leaderboard.Count > 0;

    public bool hasReward() => rewardIdToApply != 0;

    public bool isExpired() => cooldown == 0 && this != Empty;

    /// <summary>Whether its time is up and nothing is left but to close it. A prize is never closed away unseen.</summary>
    public bool closesByItself() => joined && !complete && isExpired() && !hasReward();

    /// <summary>
    /// The rows are compared as objects, so that each reply with a leaderboard is news. The prize on offer doesn't count.
    /// </summary>
    public bool Equals(StarRushData? other) => other is not null && values == other.values && leaderboard.SequenceEqual(other.leaderboard);

    public override int GetHashCode() => values.GetHashCode();

    private (int, bool, int, bool, bool, bool, int, int, int) values =>
        (id, available, cooldown, joined, complete, finished, currentStars, maxStars, rewardIdToApply);
}
