using Velmora.Game.Core.Json;
using Velmora.Game.Events.Framework.Screens;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Rush;

/// <summary>Asks how the star rush stands, joins it, or reports a level to it.</summary>
public sealed class GetStarRushEventCommand(
    string deviceId, GetStarRushEventCommand.ActionType action, int currentLevel, int debugTimeRewind)
    : SerializableServerCommand<GetStarRushEventCommand.Response>(name, deviceId, countsOnce: action is ActionType.Win or ActionType.Lose)
{
    public const string name = "getStarRushEvent";

    public readonly ActionType action = action;
    public readonly int debugTimeRewind = debugTimeRewind;
    public readonly int currentLevel = currentLevel;

    public enum ActionType
    {
        Status = 1,
        Win = 2,
        Lose = 3,
        Join = 4,
    }

    public sealed class Response : BaseResponse
    {
        [OmitNull] public Data data = new();

        public sealed class Data
        {
            public int id;
            public int version;
            public long cooldown;
            [OmitNull] public List<LeaderboardItem> leaderboard = [];
            public int currentStars;
            public int maxStars;
            public int rewardIdToApply;
            public int rewardId;
            public bool complete;
            public bool joined;
            public bool finished;
        }
    }

    public sealed class LeaderboardItem : LeaderboardEntry
    {
        public int addScore;
    }
}
