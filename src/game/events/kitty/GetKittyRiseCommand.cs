using Velmora.Game.Core.Json;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Kitty;

/// <summary>Asks how the kitty rise stands, which joins it, or reports a level to it.</summary>
public sealed class GetKittyRiseCommand(string deviceId, GetKittyRiseCommand.ActionType action, int debugTimeRewind)
    : SerializableServerCommand<GetKittyRiseCommand.Response>(name, deviceId, countsOnce: action != ActionType.Status)
{
    public const string name = "getKittyRise";

    public readonly ActionType action = action;
    public readonly int debugTimeRewind = debugTimeRewind;

    /// <summary>The climb that <see cref="paidPlatforms"/> speaks of.</summary>
    public int paidVersion;

    /// <summary>How many gifts are in the save. The server keeps a climb open until all are.</summary>
    public int paidPlatforms;

    /// <summary>The player hasn't been told that the time of a climb is up. The server keeps it open until they have.</summary>
    public bool isEndUntold;

    public enum ActionType
    {
        Status = 0,
        Win = 1,
        Lose = 2,
    }

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data
        {
            public int id;
            public int cooldown;
            public int version;
            public int rewardToApply;
            public int progression;
            public int lives;
            public int previousLives;
            public int platform;
            public int totalProgression;
            public int previousTotalProgression;

            /// <summary>By their numbers, from the lowest.</summary>
            [OmitNull] public OrderedDictionary<string, Platform> platforms = [];

            public bool completed;

            public IEnumerable<int> getRewards() => platforms.Values.Select(static one => one.rewardId);
        }

        public sealed class Platform
        {
            /// <summary>The won levels from the platform below.</summary>
            public int level;

            public int rewardId;
        }
    }
}
