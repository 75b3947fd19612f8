using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Json;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Events.Framework.Screens;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Stars.Data;

/// <summary>Asks how the stars event stands, or reports a level to it.</summary>
public sealed class GetStarsEventCommand(
    string deviceId, GetStarsEventCommand.ActionType action, List<StarsEventPersistenceData.LevelItem> levels,
    int currentLevel, int debugTimeRewind)
    : SerializableServerCommand<GetStarsEventCommand.Response>(name, deviceId, countsOnce: action == ActionType.LevelWinOrLose)
{
    public const string name = "getStarEvent";

    public readonly int currentLevel = currentLevel;
    public readonly List<StarsEventPersistenceData.LevelItem> levels = levels;
    public readonly ActionType action = action;
    public readonly int debugTimeRewind = debugTimeRewind;

    public enum ActionType
    {
        Login = 0,
        LevelWinOrLose = 1,
        Update = 2,
        Status = 3,
    }

    public sealed class Response : BaseResponse
    {
        [OmitNull] public Data data = new();

        public sealed record Data
        {
            public StarsEventType type;
            public int id;
            public int subId;
            public int version;
            public long cooldown;
            public int timeToStartNextEvent;
            public int gracePeriod;
            public int lobbyPeriod;
            public CurrentInterval? currentInterval;
            [OmitNull] public List<LeaderboardItem> leaderboard = [];

            /// <summary>The boxes by their keys, the nearest first.</summary>
            [OmitNull] public Dictionary<int, Reward> rewards = [];
            [OmitNull] public List<RewardToApply> rewardsToApply = [];

            /// <summary>What is shown with an earned box for the player's place; 0 for nothing.</summary>
            public int bonusReward;
        }
    }

    public sealed class LeaderboardItem : LeaderboardEntry
    {
        public bool active;
        public int addScore;
        public int? group;
        [OmitNull] public Dictionary<int, ReceivedRewards> receivedRewards = [];
    }

    public sealed class ReceivedRewards
    {
        public UniversalRewardRewardType iconId;
    }

    /// <summary>One kind of box.</summary>
    public sealed class Reward
    {
        public int rewardID;

        /// <summary>The stars that it takes.</summary>
        public int level;
        public int limit;

        /// <summary>How many can still be won; -1 where there is one for everybody.</summary>
        public int left;
        public UniversalRewardRewardType iconId;
    }

    /// <summary>A box that the player has earned.</summary>
    public sealed class RewardToApply
    {
        /// <summary>Its key among the rewards.</summary>
        public int id;
        [OmitNull] public int rewardId;
        public UniversalRewardRewardType iconId;
    }

    public sealed class CurrentInterval
    {
        public int from;
        public int? to;
    }
}
