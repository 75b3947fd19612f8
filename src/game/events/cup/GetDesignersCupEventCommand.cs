/*
 * Carries one question to the server about the cup, with the level's details, and defines the
 * shape of the answer. The same command serves for a status and for a won level; the action tells
 * them apart. Only a win is passed to the base as countsOnce, because a status can be repeated
 * without adding anything.
 */
using Velmora.Game.Core.Json;
using Velmora.Game.Events.Framework.Screens;
using Velmora.Game.Match3.Model;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Cup;

/// <summary>Asks how the designers cup stands, or reports a won level to it.</summary>
public sealed class GetDesignersCupEventCommand(
    string deviceId, GetDesignersCupEventCommand.ActionType action, int currentLevel, LevelComplexity levelComplexity, int debugTimeRewind)
    : SerializableServerCommand<GetDesignersCupEventCommand.Response>(name, deviceId, countsOnce: action != ActionType.Status)
{
    public const string name = "getDesignersCupEvent";

    public readonly ActionType action = action;
    public readonly int currentLevel = currentLevel;
    public readonly int levelComplexity = (int)levelComplexity;
    public readonly int debugTimeRewind = debugTimeRewind;

    public enum ActionType
    {
        /// <summary>
        /// Numbering starts at 1, so an action left at its default of 0 matches neither value.
        /// </summary>
        Status = 1,
        LevelWin = 2,
    }

    public enum RewardType
    {
        /// <summary>
        /// Has to stay 0, the value of a type that was never set: a new RewardToApply thus reads as
        /// no reward.
        /// </summary>
        NotAvaialable = 0,
        Large = 1,
        Medium = 2,
        Small = 3,
        Mini = 4,
    }

    public sealed class Response : BaseResponse
    {
        /// <summary>
        /// Starts as an empty object, and so do its lists and its reward, so an unfilled response
        /// can be read without null checks: id 0, no cups, no places.
        /// </summary>
        [OmitNull] public Data data = new();

        public sealed class Data
        {
            public int id;
            public long cooldown;
            public int cups;
            public int version;
            public int timeToStartNextEvent;
            public bool completed;
            [OmitNull] public List<Reward> topPositions = [];
            [OmitNull] public List<LeaderboardItem> leaderboard = [];
            [OmitNull] public RewardToApply rewardToApply = new();
        }
    }

    /// <summary>The reward of a range of places, both ends included.</summary>
    public sealed class Reward
    {
        public int rewardId;
        /// <summary>
        /// A single place has from equal to to; 4 and 5 cover two places.
        /// </summary>
        public int from;
        public int to;
    }

    public sealed class LeaderboardItem : LeaderboardEntry;

    /// <summary>What the player has won and not yet claimed.</summary>
    public sealed class RewardToApply
    {
        public int rewardId;
        public RewardType type;
    }
}
