namespace Velmora.Game.Clubs.Challenge;

/// <summary>What the game knows of the club's challenge.</summary>
public sealed class ClubChallengeData(bool available, GetClubChallengeCommand.Response.Data reply)
{
    /// <summary>Stands for a challenge of which nothing is known.</summary>
    public static readonly ClubChallengeData Empty = new(false, new());

    /// <summary>0 for none.</summary>
    public int id => reply.id;

    public bool available { get; } = available;

    public List<GetClubChallengeCommand.LeaderboardPlayerItem> leaderboardPlayers => reply.myClubLeaderboard;

    public List<GetClubChallengeCommand.LeaderboardClubItem> leaderboardClubs => reply.clubsLeaderboard;

    /// <summary>The seconds that the challenge had left when the server answered.</summary>
    public int cooldown => reply.cooldown;

    /// <summary>The player's own.</summary>
    public int crowns => reply.crowns;

    public RewardToApply? rewardToApply => reply.rewardToApply;

    /// <summary>The last contest that is over, unless it has won the player something. It is known between two contests too.</summary>
    public GetClubChallengeCommand.Loss? lastLoss => reply.lastLoss;

    /// <summary>The gifts of the first places.</summary>
    public List<int> rewards => reply.rewards;

    public bool cooldownIsActive => cooldown > 0;

    public bool hasRewardToApply => rewardToApply is { rewardId: > 0 } or { contributorBonus: > 0 };

    public bool isChallengeActive => available && (cooldownIsActive || hasRewardToApply);

    public bool isEmpty() => this == Empty;

    public bool isOver() => cooldown < 1;

    /// <summary>Ids of rewards; 0 for none.</summary>
    public sealed class RewardToApply
    {
        public int rewardId;
        public int contributorBonus;
    }
}
