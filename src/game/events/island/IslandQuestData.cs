using LeaderboardItem = Velmora.Game.Events.Island.GetIslandQuestEventCommand.LeaderboardItem;

namespace Velmora.Game.Events.Island;

/// <summary>
/// How the quest stood at one reply of the server. The states of two replies are never equal, since each has a reward of its own.
/// </summary>
public sealed record IslandQuestData
{
    /// <summary>The platform of the island; the start is 0.</summary>
    public const int MAX_PLATFORMS = 7;

    /// <summary>Nothing known, or no quest.</summary>
    public static IslandQuestData Empty { get; } = new();

    public int id { get; init; }

    public bool available { get; init; }

    public int cooldown { get; init; }

    /// <summary>Seconds until the player can set out again, or until there are new events.</summary>
    public int timeToNextEvent { get; init; }

    /// <summary>Whether no other quest follows before the new events, among which there may be none.</summary>
    public bool isLast { get; init; }

    public bool joined { get; init; }

    public int platform { get; init; }

    public IReadOnlyList<LeaderboardItem> leaderboard { get; init; } = [];

    public bool complete { get; init; }

    public GetIslandQuestEventCommand.RewardToApply rewardToApply { get; init; } = new();

    public int getPlayersOnPlatform(int number) => leaderboard.Count(row => row.platform == number);

    /// <summary>0 for somebody who doesn't take part.</summary>
    public int getPlatformFor(string deviceId) => leaderboard.FirstOrDefault(row => row.deviceId == deviceId)?.platform ?? 0;

    public bool isExpired() => cooldown == 0;

    public int getPlayersLeft() => leaderboard.Count(static row => !row.lose);

    public int getTotalPlayers() => leaderboard.Count;

    public bool isPlayerLost() => leaderboard.Any(static row => row is { player: true, lose: true });

    public bool isPlayerWin() => platform == MAX_PLATFORMS;

    public List<LeaderboardItem> getLostPlayers() => [.. leaderboard.Where(static row => row.lose)];

    public List<LeaderboardItem> getActivePlayers() => [.. leaderboard.Where(static row => !row.lose)];

    public bool isActive() => joined && !complete && !isExpired() && available;

    /// <summary>Whether the next level moves the player on, or costs them the quest.</summary>
    public bool isUnderWay() => isActive() && !isPlayerWin() && !isPlayerLost();
}
