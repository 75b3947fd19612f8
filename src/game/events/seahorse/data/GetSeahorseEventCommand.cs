/*
 * Carries a status query, a join or a win report in one command, told apart by ActionType; only a
 * win is marked countsOnce. SeahorseDataRequester sends it and wraps the reply's Data in a
 * SeahorseData.
 */
using Velmora.Game.Core.Json;
using Velmora.Game.Events.Framework.Screens;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Seahorse.Data;

/// <summary>Asks how the seahorse race stands, joins it, or reports a won level to it.</summary>
public sealed class GetSeahorseEventCommand(
    string deviceId, GetSeahorseEventCommand.ActionType action, int currentLevel, int debugTimeRewind)
    : SerializableServerCommand<GetSeahorseEventCommand.Response>(name, deviceId, countsOnce: action == ActionType.Win)
{
    public const string name = "getSeahorseEvent";

    public readonly int currentLevel = currentLevel;
    public readonly ActionType action = action;
    public readonly int debugTimeRewind = debugTimeRewind;

    public enum ActionType
    {
        Status = 1,
        Win = 2,
        Join = 3,
    }

    public sealed class Response : BaseResponse
    {
        [OmitNull] public Data data = new();

        public sealed class Data
        {
            public int id;
            public int raceId;
            /// <summary>
            /// Seconds with a fraction, which SeahorseData cuts off: 0.9 becomes 0 and counts as
            /// expired.
            /// </summary>
            public double cooldown;
            public int levels;
            public int rewardToApply;
            public int receivedRewardPlace;
            public int maxScore;
            public bool finished;
            public bool completed;
            /// <summary>
            /// Null leaves the saved standings untouched and counts as no prizes won by others.
            /// After a join, at least one racer here is the sign of success.
            /// </summary>
            public List<LeaderboardItem>? leaderboard;
            /// <summary>
            /// The order matters: the first entry is the prize for first place.
            /// </summary>
            [OmitNull] public List<Reward> topPositions = [];
        }
    }

    public sealed class LeaderboardItem : LeaderboardEntry
    {
        /// <summary>The newest gain, from before which the seahorse swims.</summary>
        public int addScore;
        public int rewardToApply;

        /// <summary>1 to 3, or 0 for none.</summary>
        public int receivedRewardPlace;
    }

    public sealed class Reward
    {
        public int rewardID;
    }
}
