using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Events.Kitty;

/// <summary>How the climb stood at one reply of the server.</summary>
public sealed record KittyRiseData : IEventExpiratonDataProvider
{
    public const int MAX_LIVES = 3;

    /// <summary>No state at all; known by its identity.</summary>
    public static KittyRiseData Empty { get; } = new();

    public int id { get; init; } = -1;

    public bool available { get; init; }

    public int cooldown { get; init; }

    public int progression { get; init; }

    public int lives { get; init; } = MAX_LIVES;

    public int previousLives { get; init; } = MAX_LIVES;

    /// <summary>How many platforms are reached.</summary>
    public int platform { get; init; }

    public int totalProgression { get; init; }

    public int previousTotalProgression { get; init; }

    /// <summary>The gift of the last platform, until it is paid; else 0.</summary>
    public int rewardToApply { get; init; }

    public int configVersion { get; init; }

    public IReadOnlyList<int> rewards { get; init; } = [];

    public IReadOnlyDictionary<string, GetKittyRiseCommand.Response.Platform> platforms { get; init; } =
        new OrderedDictionary<string, GetKittyRiseCommand.Response.Platform>();

    /// <summary>The action of the request that brought the reply.</summary>
    public GetKittyRiseCommand.ActionType actionType { get; init; }

    /// <summary>Whether the server is done with a climb that has reached the top.</summary>
    public bool completed { get; init; }

    public int currentLevel => totalProgression;

    public int maxLevel => getPlatformsLevels().Sum();

    /// <summary>Whether the cat is at the top; also true without platforms.</summary>
    public bool isCompleted => totalProgression == maxLevel;

    public bool isJoined() => id != -1;

    public bool hasReward() => rewardToApply != 0;

    public bool isExpired() => cooldown < 1 && !completed;

    public IEnumerable<int> getPlatformsLevels() => platforms.Values.Select(static one => one.level);

    /// <summary>The levels from the platform below; 0 for a platform that isn't there.</summary>
    public int getLevelsOnPlatform(int number) => platforms.GetValueOrDefault(number.ToString())?.level ?? 0;

    public override string ToString() =>
        $"platform: {platform}; totalProgression: {totalProgression}; lives {lives}; previous lives {previousLives}";
}
