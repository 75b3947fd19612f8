using Newtonsoft.Json;
using Velmora.Game.Content;
using Velmora.Game.Content.Configs;

namespace Velmora.Game.Account.Levels;

/// <summary>The sequence of levels: its end, the special levels in it, and by how much shown numbers differ from ids.</summary>
[Config(ConfigNames.LEVELS_CONFIG)]
public sealed class LevelsConfig : BaseConfig
{
    public int maxLevel;
    public int levelToStartIncrease;
    public int levelsIncreaseVal;

    /// <summary>
    /// The special levels that ship with the game, unless others are named. From 0 to 0 are none, and keepsakes then come like other
    /// furniture.
    /// </summary>
    public int specialLevelFrom = 5001;

    public int specialLevelTo = 5005;

    public override string? findFault() => maxLevel < 1 ? "maxLevel must be at least 1"
        : hasSpecialLevels && (specialLevelFrom < 1 || specialLevelFrom > specialLevelTo)
            ? "the special levels must go from 1 or more up to specialLevelTo, or from 0 to 0 for none"
        : null;

    [JsonIgnore] public bool hasSpecialLevels => (specialLevelFrom, specialLevelTo) != (0, 0);

    /// <summary>The first special level that doesn't exist, or null.</summary>
    /// <param name="exists">Whether there is a level besides those that ship with the game.</param>
    public int? findMissingSpecialLevel(Func<int, bool> exists)
    {
        for (var level = specialLevelFrom; hasSpecialLevels && level <= specialLevelTo; level++)
            if (!exists(level) && !BuiltInContent.has($"Data/Levels/{level}"))
                return level;
        return null;
    }

    /// <summary>The special level that is next for a player; they may have moved since the last one was won.</summary>
    public int getSpecialLevel(int wanted) => isSpecialLevel(wanted) ? wanted : specialLevelFrom;

    /// <summary>The id of the level that players know by that number.</summary>
    public int getLevelId(int number) =>
        levelToStartIncrease > 0 && number >= levelToStartIncrease ? number + levelsIncreaseVal : number;

    /// <summary>The number by which players know a level.</summary>
    public int getLevelNumber(int levelId) =>
        levelToStartIncrease > 0 && levelId >= levelToStartIncrease + levelsIncreaseVal ? levelId - levelsIncreaseVal : levelId;

    public bool isSpecialLevel(int levelId) => specialLevelFrom <= levelId && levelId <= specialLevelTo;
}
