using Velmora.Game.Core.Json;
using Velmora.Game.Events.Framework.Screens;
using Velmora.Game.Match3.Model;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Challenge;

/// <summary>Asks how the club's challenge stands, perhaps after a won level.</summary>
public sealed class GetClubChallengeCommand(
    string deviceId, int currentLevel, GetClubChallengeCommand.ActionType action, LevelComplexity levelComplexity)
    : SerializableServerCommand<GetClubChallengeCommand.Response>(name, deviceId, countsOnce: action == ActionType.LevelWin)
{
    public const string name = "getClubChallenge";

    public readonly int action = (int)action;
    public readonly int levelComplexity = (int)levelComplexity;
    public readonly int currentLevel = currentLevel;

    public enum ActionType
    {
        Status = 1,
        LevelWin = 2,
    }

    public sealed class LeaderboardPlayerItem : LeaderboardEntry
    {
        /// <summary>By this a push finds the row.</summary>
        public int playerId;
    }

    public sealed class LeaderboardClubItem
    {
        public string? name;
        public int score;
        public int icon;
        public int clubID;
    }

    /// <summary>A contest to which the player has brought crowns, and which won them nothing.</summary>
    public sealed class Loss
    {
        public int id;

        /// <summary>Of the player's club.</summary>
        public int place;
    }

    public sealed class Response : BaseResponse
    {
        [OmitNull] public Data data = new();

        public sealed class Data
        {
            public int id;
            public int cooldown;
            public int crowns;
            public int version;
            [OmitNull] public List<int> rewards = [];
            public ClubChallengeData.RewardToApply? rewardToApply;
            public Loss? lastLoss;
            [OmitNull] public List<LeaderboardPlayerItem> myClubLeaderboard = [];
            [OmitNull] public List<LeaderboardClubItem> clubsLeaderboard = [];
        }
    }
}
