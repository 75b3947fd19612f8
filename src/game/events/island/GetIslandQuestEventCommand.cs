using Velmora.Game.Core.Json;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Island;

/// <summary>Asks how the island quest stands, joins it, or reports a level to it.</summary>
public sealed class GetIslandQuestEventCommand(
    string deviceId, GetIslandQuestEventCommand.ActionType action, int currentLevel, int debugTimeRewind)
    : SerializableServerCommand<GetIslandQuestEventCommand.Response>(name, deviceId,
        countsOnce: action is ActionType.Win or ActionType.Lose)
{
    public const string name = "getIslandQuestEvent";

    public readonly ActionType action = action;
    public readonly int currentLevel = currentLevel;
    public readonly int debugTimeRewind = debugTimeRewind;

    public enum ActionType
    {
        Status = 1,
        Win = 2,
        Join = 3,
        Lose = 4,
    }

    public sealed class Response : BaseResponse
    {
        [OmitNull] public Data data = new();

        public sealed class Data
        {
            public int id;
            public long cooldown;
            public int timeToStartNextEvent;

            /// <summary>Whether the round has no time for another quest: what comes next are other events.</summary>
            public bool isLast;

            public int platform;
            public int version;
            public bool complete;
            [OmitNull] public List<LeaderboardItem> leaderboard = [];
            [OmitNull] public RewardToApply rewardToApply = new();
        }
    }

    /// <summary>One of those who have set out together.</summary>
    public sealed record LeaderboardItem
    {
        public string name = "";
        public int platform;
        public string deviceId = "";
        public string fbId = "";
        public int avatarId;

        /// <summary>Whether they have dropped out.</summary>
        public bool lose;

        /// <summary>Whether this is the player's own row.</summary>
        public bool player;
    }

    public sealed class RewardToApply
    {
        public int crystals;
        public int gliders;
        public int rockets;
    }

    /// <summary>Knows a participant again, wherever they stand.</summary>
    public sealed class LeaderboardItemComparer : IEqualityComparer<LeaderboardItem>
    {
        public bool Equals(LeaderboardItem? x, LeaderboardItem? y) => (x?.name, x?.deviceId, x?.fbId) == (y?.name, y?.deviceId, y?.fbId);

        public int GetHashCode(LeaderboardItem row) => HashCode.Combine(row.name, row.deviceId, row.fbId);
    }
}
