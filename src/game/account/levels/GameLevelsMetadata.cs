using Velmora.Game.Content.Configs;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Account.Levels;

/// <summary>
/// Knows all levels of the game: a downloaded version wins over the built-in one, and the configuration says where the
/// sequence ends.
/// </summary>
public sealed class GameLevelsMetadata(
    ILevelPersistenceMetadata embedded, ILevelPersistenceMetadata downloaded, IConfigProvider configProvider)
    : ILevelPersistenceMetadata
{
    public List<int>? getLevelVersions(int levelId) => null;

    public LevelID getMaxLevel()
    {
        var builtIn = embedded.getMaxLevel();
        var newest = downloaded.getMaxLevel();
        if (builtIn.id > newest.id)
            newest = builtIn;
        var last = configProvider.getConfig<LevelsConfig>().maxLevel;
        return last < newest.id ? new LevelID(last, getMaxLevelVersion(last)) : newest;
    }

    public int getMaxLevelVersion(int currentLevel) => downloaded.getMaxLevelVersion(currentLevel) is >= 0 and var version
        ? version
        : embedded.getMaxLevelVersion(currentLevel);
}
